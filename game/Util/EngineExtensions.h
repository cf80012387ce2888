#pragma once

#include <string>

#include "engine/Forward.h"
#include "game/Util/NumberFormat.h"

// Amounts as nearly every screen writes and rounds them, and other small needs of screens.
namespace Tovra::EngineExtensions {

// "1.2 K"
std::string Readable(double value, int precision = 1, bool addSpace = true,
                     double modifiedMinimum = NumberFormat::NoMinimum);

// Up to 100 with at most two decimals, "12.35"; above that like Readable.
std::string ReadableWithDecimals(double value, int precision = 1, bool addSpace = true,
                                 double modifiedMinimum = NumberFormat::NoMinimum);

// The suffix that Readable writes for the same arguments.
std::string SuffixOnly(double value, int precision = 1, bool addSpace = true,
                       double modifiedMinimum = NumberFormat::NoMinimum);

// Both round halves to even.
double Round(double value, int decimals = 1);
int RoundToNearest(int number, int nearest);

// False for a root.
bool IsLastSibling(const Engine::SceneObject& object);

}  // namespace Tovra::EngineExtensions
