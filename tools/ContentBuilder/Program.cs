Console.WriteLine("Tillory");
