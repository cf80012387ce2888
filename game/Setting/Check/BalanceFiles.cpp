/*
 * Answers a balance key with the built-in text among the store's copies.
 */
#include "game/Setting/Check/BalanceFiles.h"

#include "game/Setting/EventBalanceStore.h"

namespace Tovra::Check {

std::optional<std::string> BuiltInBalanceFile(std::string_view balanceKey) {
  return EventBalanceStore::CopiesOf(balanceKey).BuiltInText();
}

}  // namespace Tovra::Check
