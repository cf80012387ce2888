/*
 * Shows what the offered upgrade would add per second, or, when it would add nothing, the icon of
 * the slowest room, to which a tap leads. The figures come from the upgrade button's prospect.
 */
#include "game/Gameplay/GrowRoom/Controls/PlotGainTag.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Gameplay/GrowRoom/Controls/PlotUpgradeButton.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/UI/Components/Text/GainText.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PlotGainTag> RegisteredPlotGainTag;

}  // namespace

void PlotGainTag::Refresh() {
  const int levels = _upgradeButton->NumberOfUpgradeLevels();
  const std::pair offer(levels, Follow::Rates());
  // Stores the new pair and compares the old one, so nothing is redrawn while levels and rates
  // stand still.
  if (std::exchange(_shown, offer) == offer) return;
  const Prospect& prospect = _upgradeButton->ProspectOfUpgrade();
  const bool gains = prospect.Gain > 0;
  _slowest = prospect.Slowest;
  _gainRoot->SetActive(levels > 0 && gains);
  // With no levels on offer both roots are hidden, and so they are without a gain when the
  // prospect does not run by itself.
  _heldUpRoot->SetActive(levels > 0 && !gains && prospect.RunsByItself());
  if (gains) _gainLabel->SetText(GainText::PerSecond(prospect.Gain));
  if (!gains) _roomIcon->SetSprite(RoomGuide::IconOf(_slowest));
}

void PlotGainTag::Tapped() {
  if (IsClickMeant()) RoomGuide::LeadTo(_slowest);
}

void PlotGainTag::Started() {
  RefreshOn({GameEvents::OnGrowRoomUpgradeOptionChanged, Follow::Rates});
  PlotButton::Started();
}

void PlotGainTag::Fields(Engine::FieldList& f) {
  f("UpgradeButton", _upgradeButton);
  f("GainRoot", _gainRoot);
  f("GainLabel", _gainLabel);
  f("HeldUpRoot", _heldUpRoot);
  f("RoomIcon", _roomIcon);
  f("Tapped", &PlotGainTag::Tapped);
}

}  // namespace Tovra
