#pragma once

#include <string_view>

#include "game/Setting/DocumentCopies.h"
#include "game/Setting/Forward.h"

namespace Tovra {
struct EventBalanceIndex;
}

// The parsed balance files of this run, by balance key. Main thread only, except Parse.
namespace Tovra::EventBalanceStore {

// Throws a Json::Error for a text that is refused. Nulls in lists of records are dropped.
Engine::Ptr<EventBalanceSetting> Parse(std::string_view json);

DocumentCopies CopiesOf(std::string_view balanceKey);

// None for a key without a file. The first question about a key reads the copy on this device.
const Engine::Ptr<EventBalanceSetting>& Find(std::string_view balanceKey);
EventBalanceIndex* FindIndex(std::string_view balanceKey);

// Indexes the file and raises OnGameConfigReloaded; none leaves the key without a file. A replaced file stays
// alive, because its records are remembered elsewhere.
void Put(std::string_view balanceKey, Engine::Ptr<EventBalanceSetting> balance);
// Every key is read from the device anew.
void Forget();

}  // namespace Tovra::EventBalanceStore
