#pragma once

#include <span>

#include "engine/Core/Ref.h"

namespace Bench {
class PlayedGame;
}

namespace Tovra {
class VideoReward;
}

namespace Tools::Lab {

// One of the places in the game that offer something for a video.
struct VideoPlacement {
  static std::span<const VideoPlacement> All();

  const char* Name;
  // Makes the offer, whatever became of the last one, and shows its button.
  Engine::Ref<Tovra::VideoReward> (*Offer)(Bench::PlayedGame&);
  // What grows by the reward, and by how much.
  double (*Wealth)();
  double (*Promised)();
};

}  // namespace Tools::Lab
