#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// What an item of the web shop gives: types and ids side by side.
struct WebShopItemSetting {
  void Fields(Engine::FieldList& f);

  std::string Id;
  std::vector<std::string> RewardTypes;
  std::vector<std::string> RewardIds;
};

}  // namespace Tovra
