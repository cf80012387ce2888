/*
 * Shows the album as two lists, with a sort button and a count of seeds. StrainAlbum holds the
 * strains and their order, and this popup only reads them again in Refresh, which runs when
 * Tokins, the inventory or a strain's level change. Sorting therefore means changing the order
 * there and refreshing here.
 */
#include "game/UI/Popup/Strains/PopupStrains.h"

#include <numeric>

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Language.h"
#include "game/UI/Popup/Strains/PopupStrainsList.h"
#include "game/UI/Widgets/SortButton.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupStrains> RegisteredPopupStrains;

}  // namespace

void PopupStrains::Refresh() {
  _unlockedList->Show(StrainAlbum::Unlocked());
  _locationsList->Refresh();
  _sortButton->Show(StrainAlbum::IsHighToLow());
  RefreshSeeds();
}

void PopupStrains::ToggleSort() {
  SoundManager::Play("UI-Button");
  // The order must change before Refresh, which reads both the list and the button's state from
  // StrainAlbum.
  StrainAlbum::ToggleOrder();
  // The jump to the start waits for the layout, as a normalized position depends on the content's
  // size, which Refresh may change.
  Engine::AfterLayout(Showing(), [this] { _view->SetNormalizedPosition({0, 1}); });
  Refresh();
}

void PopupStrains::ToggleSeedDetails() { _seedDetails->SetActive(!_seedDetails->IsActive()); }

void PopupStrains::OnBeforeShow() {
  // The seed details start closed on each showing, even if they were left open.
  _seedDetails->SetActive(false);
  KeepFresh([this] { Refresh(); },
            {Follow::Tokins, GameEvents::OnInventoryChanged, GameEvents::OnStrainUpgraded});
}

void PopupStrains::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("View", _view);
  f("UnlockedStrainList", _unlockedList);
  f("StrainsAllLocationsList", _locationsList);
  f("SortButton", _sortButton);
  f("SeedsButton", _seedsButton);
  f("SeedDetails", _seedDetails);
  f("TotalSeedCount", _totalSeedCount);
  f("SeedCounts", _seedCounts);
  f("ToggleSort", &PopupStrains::ToggleSort);
  f("ToggleSeedDetails", &PopupStrains::ToggleSeedDetails);
}

void PopupStrains::RefreshSeeds() {
  _seedsButton->SetActive(EventManager::CurrentKind().AllowsReplanting);
  const auto seeds = StrainAlbum::SeedsAvailable();
  for (std::size_t rarity = 0; rarity < _seedCounts.size(); rarity++)
    _seedCounts[rarity]->SetText(std::to_string(seeds.at(rarity)));
  // The total adds up all rarities: counts of 3, 2 and 1 give 6.
  _totalSeedCount->SetText(Strings::Format(Language::Lookup("seeds-total", "Seeds: {0}"),
                                           {std::to_string(std::accumulate(seeds.begin(), seeds.end(), 0))}));
}

}  // namespace Tovra
