#pragma once

// One test group sees no buttons that spend gems to skip or multiply until it has travelled far enough.
namespace Tovra::GemsButtonsTestGroupChecker {

bool ShouldShowGemButton();

}  // namespace Tovra::GemsButtonsTestGroupChecker
