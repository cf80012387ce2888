#pragma once

#include <string>

#include "game/Core/BaseComponent.h"
#include "game/Managers/SideGigs/Pinata/IPinataSideGigController.h"

namespace Tovra {

class TransformToggle;
class VideoReward;

// A golden bat for a video, or the time until the next one.
class PinataGoldenBat final : public BaseComponent {
 public:
  void Begin(const Engine::Mortal& owner, const std::string& gigId);
  void Show(const IPinataSideGigController& gig);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TransformToggle> _views;
  Engine::Ref<VideoReward> _video;
  Engine::Ref<Engine::Label> _timeLabel;
};

}  // namespace Tovra
