/*
 * Draws the album from sections down to single managers. A list takes its title, flag and managers
 * from one section, and each item shows one manager and remembers it for a later click. Whether a
 * manager is unlocked is not stored here but asked of ManagerAlbum, both when drawing and when
 * clicked.
 */
#include "game/UI/Popup/Managers/PopupManagerCollectionList.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Components/Records/ManagerInfoComponent.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Managers/PopupManagerDetails.h"

namespace Tovra {
namespace {

constexpr Engine::Color Shadow{0.15f, 0.28f, 0.27f, 1};

}  // namespace

const Engine::ComponentRegistrations<PopupManagerCollectionListItem, PopupManagerCollectionList,
                                     PopupManagerCollectionSections>
    RegisteredPopupManagerCollectionList;

void PopupManagerCollectionListItem::Show(Engine::Ptr<ManagerSetting> manager) {
  // The parameter is moved from here, so the lines below must read the member.
  Manager = std::move(manager);
  _managerInfo->managerSetting = Manager;
  _managerInfo->Refresh();
  const bool isUnlocked = ManagerAlbum::IsUnlocked(*Manager);
  // Sets the colour in both cases, so an item that showed a locked manager before does not keep
  // the shadow.
  _managerInfo->Icon->SetColor(isUnlocked ? Engine::Color() : Shadow);
  _lock->SetActive(!isUnlocked);
}

void PopupManagerCollectionListItem::ManagerCardClicked() {
  // Asks again instead of relying on the lock as drawn. A locked manager gets a message, and the
  // details stay closed.
  if (!ManagerAlbum::IsUnlocked(*Manager))
    return Say("manager-not-unlocked", "You have not unlocked {0} yet!", {Manager->Name});
  PopupManagerDetails::Instance()->ShowManagerDetails(Manager);
}

void PopupManagerCollectionListItem::Fields(Engine::FieldList& f) {
  f("ManagerInfo", _managerInfo);
  f("Lock", _lock);
  f("ManagerCardClicked", &PopupManagerCollectionListItem::ManagerCardClicked);
}

void PopupManagerCollectionList::Show(const ManagerAlbum::Section& section) {
  const auto country = GameSettingsManager::FindCountry(section.CountryId);
  _managers = section.Managers;
  // A section whose id matches no country is titled as event managers, and its flag is cleared so
  // that none stays from an earlier section.
  _titleLabel->SetText(country ? country->Name : Language::Lookup("event-managers", "Event Managers"));
  _flag->SetSprite(country ? AssetManager::FindSprite(country->FlagIconName) : nullptr);
  Refresh();
}

void PopupManagerCollectionList::Fields(Engine::FieldList& f) {
  UIListController::Fields(f);
  f("TitleLabel", _titleLabel);
  f("Flag", _flag);
}

}  // namespace Tovra
