#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class DealRewardList;
class DealSheet;
struct EventBalanceSetting;

// What an event that is over has yet to sell: the golden vault, perhaps with the rewards of further goals, or
// those alone.
enum class VaultOfferViews { Default, Plus, Boost };
constexpr auto EnumNames(VaultOfferViews) { return "Default, Plus, Boost"; }

// The last offer before the rewards of an event, whose key is the request's, are paid. They are as it closes,
// bought or not. Should the game end before, they wait.
class PopupVaultFinalOffer final : public BasePopup<PopupVaultFinalOffer> {
 public:
  static VaultOfferViews ViewFor(EventState& event);

  void Open(const ScreenRequest& request) override;
  // Hides it, but is no mere "Hide", which an eager finger may tap at once: it gives the offer up for good.
  void JustCollect() { Hide(); }

  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<DealSheet> _sheet;
  Engine::Ref<DealRewardList> _extraRewards;
  Engine::Ref<Engine::SceneObject> _earnedHeading, _extraHeading;
  // What the extra rewards cost whoever has to buy the vault with them.
  Engine::Ref<Engine::Label> _discountedCostLabel;
  // Empty once its rewards are paid.
  std::string _eventId;
};

}  // namespace Tovra
