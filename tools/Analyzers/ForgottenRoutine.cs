/*
 * Inspects expression statements and reports an error where a call's generic enumerator is
 * discarded.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace FiveChairs.Analyzers;

/// <summary>Finds <c>Blink();</c> where <c>Run(Blink());</c> was meant: an iterator that nobody takes does nothing.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ForgottenRoutine : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "FC0001", "A routine that doesn't run", "\"{0}\" does nothing by itself: Run it, or yield return Wait.For it",
        "Routines", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        // Check can run on several threads at once, so it must not keep mutable state.
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(Check, OperationKind.ExpressionStatement);
    }

    private static void Check(OperationAnalysisContext context)
    {
        // For `Run(Blink());` this is the outer call, so Run's return type is tested, not Blink's.
        var dropped = ((IExpressionStatementOperation)context.Operation).Operation;
        // The conditional form catches `door?.Blink();`, while `x = Blink();` is an assignment and
        // passes. OriginalDefinition reduces IEnumerator<int> to IEnumerator<T>, which carries the
        // SpecialType; a non-generic IEnumerator isn't reported.
        if (dropped is IInvocationOperation or IConditionalAccessOperation
            && dropped.Type?.OriginalDefinition.SpecialType == SpecialType.System_Collections_Generic_IEnumerator_T)
            context.ReportDiagnostic(Diagnostic.Create(Rule, dropped.Syntax.GetLocation(), dropped.Syntax));
    }
}
