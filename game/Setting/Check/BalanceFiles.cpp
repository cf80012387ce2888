#include "game/Setting/Check/BalanceFiles.h"

#include "game/Util/FileHelper.h"

namespace Tovra::Check {

std::optional<std::string> BuiltInBalanceFile(std::string_view balanceKey) {
  return FileHelper::LoadResource("Event-Balance/" + std::string(balanceKey));
}

}  // namespace Tovra::Check
