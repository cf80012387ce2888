/*
 * Fills the album's rows and leads from a tapped strain to its details. The list of owned strains
 * is handed in from outside, while the list of locations asks StrainAlbum for its sections; each
 * section fills a title and a nested list of the same kind as the first.
 */
#include "game/UI/Popup/Strains/PopupStrainsList.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Popup/Strains/PopupStrainDetails.h"

namespace Tovra {

const Engine::ComponentRegistrations<PopupStrainsListItem, PopupStrainsList, LocationStrainsUI,
                                     StrainsAllLocationsList>
    RegisteredPopupStrainsList;

void PopupStrainsListItem::Show(Engine::Ptr<StrainSetting> strain) {
  Strain = std::move(strain);
  _card->strainSetting = Strain;
  _card->Refresh();
}

void PopupStrainsListItem::Clicked() {
  // The state is looked up at the tap, so strains still to be discovered do not react.
  const Engine::Ptr<StrainState> card = gameState()->FindStrainState(Strain->Key);
  if (!card || !card->IsUnlocked()) return;
  // The album may go with its items as it closes.
  const Engine::Ptr<StrainSetting> strain = Strain;
  Screens::HideAll();
  // Set after HideAll, because hiding the details popup clears this flag, and before ShowFor.
  // Until the tutorial is completed, closing the details does not bring the album back.
  PopupStrainDetails::Instance()->ShowStrainsOnClose = TutorialGates::HasCompletedTutorial();
  PopupStrainDetails::ShowFor(strain);
}

void PopupStrainsListItem::Fields(Engine::FieldList& f) {
  f("StrainUI", _card);
  f("Clicked", &PopupStrainsListItem::Clicked);
}

void PopupStrainsList::Show(StrainAlbum::Strains strains) {
  // The strains are kept because GetDataItems hands them out on each Refresh, including later
  // ones.
  _strains = std::move(strains);
  Refresh();
}

void LocationStrainsUI::Show(const StrainAlbum::Section& section) {
  const auto location = GameSettingsManager::FindLocation(section.LocationId);
  // An id with no known location also gets the event title, so the name is read only from a
  // location that was found.
  _titleLabel->SetText(EventManager::IsEventId(section.LocationId) || !location
                           ? Language::Lookup("event-strains", "Event Strains")
                           : std::string(location->Name));
  _strainsList->Show(section.Missing);
}

void LocationStrainsUI::Fields(Engine::FieldList& f) {
  f("TitleLabel", _titleLabel);
  f("StrainsList", _strainsList);
}

}  // namespace Tovra
