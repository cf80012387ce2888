#pragma once

#include <memory>
#include <string>

#include "engine/Math/Color.h"
#include "game/Util/WebPicture.h"

namespace Tovra {

// A partner's offer as it is shown.
struct MegaRewardContent {
  std::string Id;
  std::string PlacementId;
  std::string Title;
  std::string Description;
  std::string Disclaimer;
  std::string ButtonText;
  // A page of the web.
  std::string ButtonUrl;
  Engine::Color LogoBackgroundColor{1, 1, 1, 1};
  // Missing until it has arrived.
  std::shared_ptr<const WebPicture> Logo;
};

}  // namespace Tovra
