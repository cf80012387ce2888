/*
 * Fills the three lists from which a face is chosen: avatars won, managers unlocked, and managers
 * still locked. Each list gathers its entries in GetDataItems and gives them one by one to a row
 * in RefreshDisplayItem. That sets the row's key first and then calls Refresh, which draws from
 * the key. A tap on a row of the first two lists hands its key to PopupAvatar::Choose, while a tap
 * on a locked one only brings a message. The face worn now is left out of the first two lists.
 */
#include "game/UI/Popup/Profile/AvatarLists.h"

#include <algorithm>

#include "engine/Scene/Registrations.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Profile/PopupAvatar.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupAvatarListItem, PopupAvatarList, PopupAvatarManagerList,
                                     PopupLockedAvatarListItem, PopupLockedAvatarList>
    RegisteredAvatarLists;

const std::string& Worn() { return BaseComponent::gameState()->Account->GetCurrentAvatarKey(); }

// Goes from the address to the avatar's setting, and by the setting's key to the saved state. It
// is null when no avatar setting has that address or the account has no state for it.
Engine::Ptr<AvatarState> WonAs(std::string_view address) {
  const auto& avatar = GameSettingsManager::FindAvatarByAddressable(address);
  return avatar ? BaseComponent::gameState()->Account->FindAvatarState(avatar->Key) : nullptr;
}

}  // namespace

void PopupAvatarListItem::Refresh() {
  _avatarIcon->Show(AddressableKey);
  // The alert is drawn from the flag before the flag is set, so it shows on the first refresh and
  // is gone on the next. Swapping the two steps would hide it for good.
  const auto won = WonAs(AddressableKey);
  _alertRoot->SetActive(won && !won->HasOpenedProfile);
  if (won) won->HasOpenedProfile = true;
}

void PopupAvatarListItem::AvatarClicked() { PopupAvatar::Instance()->Choose(AddressableKey); }

void PopupAvatarListItem::Fields(Engine::FieldList& f) {
  f("AlertRoot", _alertRoot);
  f("AvatarIcon", _avatarIcon);
  f("AvatarClicked", &PopupAvatarListItem::AvatarClicked);
}

// Works on a copy of the account's list, so what is erased here stays in the saved game.
std::vector<Engine::Ptr<AvatarState>> PopupAvatarList::GetDataItems() {
  auto avatars = gameState()->Account->PlayerAvatars;
  // The worn avatar is looked up once, when the lambda is made. An avatar that the configuration
  // no longer knows is dropped by the first test, so if nothing is found for the worn face, the
  // second test takes nobody away.
  std::erase_if(avatars, [worn = AvatarSetting::Chosen(Worn())](const auto& avatar) {
    const auto& setting = GameSettingsManager::FindAvatarByKey(avatar->Key);
    return !setting || setting == worn;
  });
  return avatars;
}

void PopupAvatarList::RefreshDisplayItem(PopupAvatarListItem& item, const Engine::Ptr<AvatarState>& avatar) {
  // The configuration may have been replaced since the list was made.
  const auto& setting = GameSettingsManager::FindAvatarByKey(avatar->Key);
  // Leaves before the key is touched, so the row keeps what it had.
  if (!setting) {
    return Quelmar::Dev::LogError(
        "PopupAvatarList::RefreshDisplayItem - Could not find avatar setting for key: " + avatar->Key);
  }
  item.AddressableKey = setting->AddressableKey;
  item.Refresh();
}

std::vector<Engine::Ptr<ManagerState>> PopupAvatarManagerList::GetDataItems() {
  auto managers = ManagerStateQuery::UnlockedNonEventManagers();
  const auto worn = std::ranges::find_if(
      managers, [](const auto& manager) { return manager->managerSetting()->PrefabName == Worn(); });
  // While a won avatar is worn, no manager may match, and erasing at the end would be undefined.
  if (worn != managers.end()) managers.erase(worn);
  return managers;
}

void PopupAvatarManagerList::RefreshDisplayItem(PopupAvatarListItem& item,
                                                const Engine::Ptr<ManagerState>& manager) {
  // A manager's prefab name takes the place of an avatar's address here, and is what Choose gets
  // on a tap.
  item.AddressableKey = manager->managerSetting()->PrefabName;
  item.Refresh();
}

void PopupLockedAvatarListItem::Refresh() { _managerIcon->Show(PrefabName); }

void PopupLockedAvatarListItem::AvatarClicked() {
  Say("avatar-not-unlocked", "You have not unlocked this avatar yet!");
}

void PopupLockedAvatarListItem::Fields(Engine::FieldList& f) {
  f("ManagerIcon", _managerIcon);
  f("AvatarClicked", &PopupLockedAvatarListItem::AvatarClicked);
}

// The saved game knows only those of whom the player has heard.
std::vector<Engine::Ptr<ManagerSetting>> PopupLockedAvatarList::GetDataItems() {
  std::vector<Engine::Ptr<ManagerSetting>> managers;
  std::ranges::copy_if(ManagerStateQuery::AllManagerSettings(), std::back_inserter(managers),
                       [](const auto& manager) {
                         // A manager without a card counts as locked just like one whose card is
                         // not unlocked. Event managers are left out in either case.
                         const auto& card = gameState()->FindNonEventManagerState(manager->Key);
                         return !manager->IsEventManager() && !(card && card->IsUnlocked());
                       });
  return managers;
}

void PopupLockedAvatarList::RefreshDisplayItem(PopupLockedAvatarListItem& item,
                                               const Engine::Ptr<ManagerSetting>& manager) {
  item.PrefabName = manager->PrefabName;
  item.Refresh();
}

}  // namespace Tovra
