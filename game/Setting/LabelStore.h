#pragma once

#include <string_view>

#include "game/Setting/DocumentCopies.h"
#include "game/Setting/Forward.h"

namespace Tovra {
class LabelIndex;
}

// The labels of this run: the last ones that were downloaded, or else those that ship with the game. Rows are
// good until the labels are replaced.
namespace Tovra::LabelStore {

extern const DocumentCopies Copies;

// Without what a visited server adds.
RecordSpan<LabelSetting> GetLabels();
// The rows of a key, without regard to case.
RecordSpan<LabelSetting> FindLabels(std::string_view key);

void Put(Engine::Ptr<LabelIndex> labels);
// On a server that the player visits, its labels add to the game's and replace none. Or its host could rename
// what leads home, and what costs something.
void KeepBuiltIn(bool areKept);
// They are read from the device anew.
void Forget();

}  // namespace Tovra::LabelStore
