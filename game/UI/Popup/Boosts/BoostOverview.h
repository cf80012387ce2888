/*
 * Declares the common base of the two boost screens and the screens themselves. The base holds all
 * the widgets and the whole course of opening and redrawing; a derived screen only answers
 * questions about its kind of boost.
 */
#pragma once

#include <string>
#include <vector>

#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Declarations are enough here, since the types appear only in references and return types.
// Whoever calls Boosts() needs the full header.
class ActiveBoostList;
struct ActiveBoost;

// Which boosts run where the player stands and what they come to, with the ways to more.
class BoostOverview : public Popup {
 public:
  void OnAdClick() { Screens::Show("PopupAdBoost"); }
  void OnOfferClick();

  void Open(const ScreenRequest& request) override;
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 protected:
  // The stem of the names sent to analytics, and the source given to the store.
  virtual const char* ViewEvent() const = 0;
  // Decides which deals are looked for and whether the button to the store appears.
  virtual ConsumableBoostType Type() const = 0;
  virtual std::vector<ActiveBoost> Boosts() const = 0;
  virtual std::string Total() const = 0;
  // While there are none.
  virtual std::string Invitation() const = 0;

 private:
  // Closed to derived screens, so that none can forget to join the controller.
  void BeforeCreated() final { JoinController(); }
  void Refresh();

  Engine::Ref<ActiveBoostList> _activeBoostsList;
  Engine::Ref<Engine::SceneObject> _activeBoostContainer, _noBoostContainer, _boostOffersButton, _offerPip;
  Engine::Ref<Engine::Label> _totalBoostLabel, _noBoostDescription;
};

// The answers are private because only the base asks for them, through its own declarations.
class PopupProfitBoosts final : public BoostOverview {
  const char* ViewEvent() const override { return "profit_boost"; }
  ConsumableBoostType Type() const override { return ConsumableBoostType::ProfitMultiplier; }
  std::vector<ActiveBoost> Boosts() const override;
  std::string Total() const override;
  std::string Invitation() const override;
};

// What makes the plants of an event grow faster.
class PopupGrowthBoosts final : public BoostOverview {
  const char* ViewEvent() const override { return "growth_boost"; }
  ConsumableBoostType Type() const override { return ConsumableBoostType::GrowthMultiplier; }
  std::vector<ActiveBoost> Boosts() const override;
  std::string Total() const override;
  std::string Invitation() const override;
};

}  // namespace Tovra
