Console.WriteLine("Five Chairs");
