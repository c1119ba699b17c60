Console.WriteLine("Baker");
