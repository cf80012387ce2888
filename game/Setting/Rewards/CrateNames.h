#pragma once

#include <string>
#include <string_view>

#include "game/Setting/Rewards/CrateSkinType.h"

// What a kind of crate is called, and the box that it stands for. An empty location is the current one.
namespace Tovra::CrateNames {

// Empty for a kind that has no box there.
std::string LootBoxIdByType(CrateSkinType type, std::string_view locationId = {});
std::string GetName(CrateSkinType type, std::string_view locationId = {});

}  // namespace Tovra::CrateNames
