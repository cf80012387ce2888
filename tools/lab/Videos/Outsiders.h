#pragma once

namespace Tools::Lab {

// An operator has named everybody whom the local config may name. Prints how often each of them is called for
// players who consent, refuse and change their minds. False when anybody hears of a player who has refused,
// or of none at all.
bool HearOnlyOfWhoeverConsents();

}  // namespace Tools::Lab
