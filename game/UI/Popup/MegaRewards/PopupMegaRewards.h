#pragma once

#include <cstdint>
#include <memory>

#include "game/Setting/Rewards/EMegaRewardTriggerTypes.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

struct MegaRewardContent;

// A partner's offer. Its button opens his page outside the game, and as often as the player likes.
class PopupMegaRewards final : public BasePopup<PopupMegaRewards> {
 public:
  // The key names the trigger whose offer it is.
  void Open(const ScreenRequest& request) override;
  void Show(EMegaRewardTriggerTypes type, std::shared_ptr<const MegaRewardContent> content);

  using Popup::Show;
  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  // As its parts appear.
  void PlaySound(std::string_view sound);
  void OnMegaRewardContentWidgetClicked();

  std::int64_t _showTimestamp = 0;
  EMegaRewardTriggerTypes _triggerType = EMegaRewardTriggerTypes::DailyGoalCrate;
  // Its trigger has let go of it by the time the player sees it.
  std::shared_ptr<const MegaRewardContent> _rewardContent;

  Engine::Ref<Engine::Label> _titleLabel, _descriptionLabel, _disclaimerLabel, _buttonLabel;
  Engine::Ref<Engine::Image> _logoImage, _logoBackgroundImage;
};

}  // namespace Tovra
