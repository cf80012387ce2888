#include "tests/support/EconomyTest.h"

#include "game/State/Root/SavedAccount.h"

// Writes the account's tracked timestamp directly, without running a frame.
void EconomyTest::SetNow(std::int64_t time) { state->Account->TrackedTs = static_cast<double>(time); }
