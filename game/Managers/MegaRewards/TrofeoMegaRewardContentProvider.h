#pragma once

#include <memory>
#include <string>

#include "engine/Core/Mortal.h"
#include "engine/Routines/RunningRoutine.h"
#include "game/Managers/MegaRewards/MegaRewardContent.h"
#include "game/Setting/Rewards/EMegaRewardTriggerTypes.h"

namespace Tovra {

struct TrofeoRewardItem;

// Asks the partner for an offer for one occasion, and keeps it until it has been shown.
class TrofeoMegaRewardContentProvider final : public Engine::Mortal {
 public:
  explicit TrofeoMegaRewardContentProvider(EMegaRewardTriggerTypes type) : _type(type) {}

  // Leaves alone an offer that is there or on its way.
  void LoadContent();
  bool HasLoadedContent() const { return static_cast<bool>(_content); }
  // Missing while there is none. It lasts for as long as somebody shows it.
  std::shared_ptr<const MegaRewardContent> GetMegaRewardContent() const { return _content; }
  // Tells the partner that it is being shown, and lets go of it.
  void ConsumeContent();

 private:
  Engine::Routine<> SendRewardRequest();
  void HandleRewardRequestSuccess(const std::string& reply);
  void Hold(const TrofeoRewardItem& item);

  EMegaRewardTriggerTypes _type;
  Engine::RoutineHandle _request;
  std::shared_ptr<MegaRewardContent> _content;
  std::string _impressionUrl;
};

}  // namespace Tovra
