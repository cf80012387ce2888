/*
 * Draws one friend as a card: name, face, pin, platform, and how far he has come through the towns
 * compared with the player. The list sets Friend and the removal callback and then calls Refresh,
 * which fills in everything; Drop only animates the card. Removal is not done here but handed to
 * the callback, together with all that a confirmation has to show.
 */
#include "game/UI/Popup/Friends/PopupSocialFriend.h"

#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/ProfileQueries.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Motion/GlidingFill.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Components/Text/PlayerName.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupSocialFriend> RegisteredPopupSocialFriend;

constexpr std::string_view Pins[] = {"Friends-Pin-Red", "Friends-Pin-Blue", "Friends-Pin-Orange",
                                     "Friends-Pin-Purple", "Friends-Pin-Green"};
// The card starts 40 away from its place and takes 0.22 seconds to reach it, not counting the
// delay.
constexpr float DropHeight = 40;
constexpr float DropSeconds = 0.22f;

// A friend from a newer game may be in a town that this one does not know.
const LocationGameSettings& TownOf(const FriendState& friendState) {
  const auto& town = GameSettingsManager::FindLocation(friendState.HighestLocation);
  return town ? *town : *GameSettingsManager::FindLocation(FirstLocationId);
}

// Each friend keeps his.
std::string_view PinOf(const FriendState& friendState) {
  // A hash of 12 over five pins gives index 2, the orange one. Adding or dropping a pin deals them
  // out anew.
  return Pins[std::hash<std::string>()(friendState.PlayerId) % std::size(Pins)];
}

// Place 5 of 20 towns gives 0.25. Both are made floats first, as whole numbers would divide to 0.
float ShareOfTowns(std::string_view locationId) {
  return static_cast<float>(ProfileQueries::PlaceOfTown(locationId)) /
         static_cast<float>(ProfileQueries::TownCount());
}

}  // namespace

void PopupSocialFriend::Refresh() {
  // A card may be refreshed before it has been given a friend.
  if (!Friend) return;
  PlayerName::Show(*_nameLabel, Friend->Name);
  _boostLabel->SetText(Strings::Format(Language::Lookup("friend-profit", "Profit <color=green>{0}%"),
                                       {"+" + std::to_string(defaultSettings().FriendProfitBoost)}));
  _avatarImage->Show(Friend->AvatarSelection);
  _pin->SetSprite(AssetManager::FindSprite(PinOf(*Friend)));
  // Neither icon shows for a friend who came by code or from a platform with another tag.
  _pgIcon->SetActive(Friend->PlatformFriend == "pg");
  _gcIcon->SetActive(Friend->PlatformFriend == "gc");
  ShowTown();
}

void PopupSocialFriend::ShowProfile() { Screens::Show("PopupProfile", {.Key = Friend->PlayerId}); }

void PopupSocialFriend::RemoveFriend() {
  if (!OnRemoveFriendClicked) return;
  const int friends = FriendStateManager::FriendCount();
  // The bonus is worked out for now and for one friend fewer, so that the loss can be shown before
  // anything is removed.
  OnRemoveFriendClicked({.Avatar = Friend->AvatarSelection,
                         .Place = _placeImage->sprite(),
                         .Name = Friend->Name,
                         .PlayerId = Friend->PlayerId,
                         .BonusNow = FriendStateManager::BonusOf(friends),
                         .BonusAfter = FriendStateManager::BonusOf(friends - 1)});
}

void PopupSocialFriend::Drop(float delay) {
  // An earlier drop is brought to its end first, or two would pull at the same position and alpha.
  Engine::Tweens::Complete(_card);
  // OutBack carries the card slightly past its place before it settles.
  Engine::TweenY(_card, 0, DropSeconds).From(DropHeight).WithDelay(delay).WithEase(Engine::Ease::OutBack);
  Engine::TweenAlpha(_card, 1, DropSeconds).From(0).WithDelay(delay);
}

// The name is cut to fit.
void PopupSocialFriend::Resized() {
  if (Friend) PlayerName::Show(*_nameLabel, Friend->Name);
}

void PopupSocialFriend::ShowTown() {
  // Icon, name, flag and progress all come from this one town, so a friend in an unknown town is
  // shown consistently in the first.
  const LocationGameSettings& town = TownOf(*Friend);
  _placeImage->SetSprite(AssetManager::FindSprite(town.IconName));
  _townLabel->SetText(std::string(town.Name));
  const auto country = town.countrySetting();
  // A town without a country clears the flag, which could otherwise remain from the friend this
  // card showed before.
  _flagImage->SetSprite(country ? AssetManager::FindSprite(country->FlagIconName) : nullptr);
  _progress->ShowAtOnce(ShareOfTowns(town.LocationId));
  const float own = ShareOfTowns(EconomyQueries::HighestUnlockedLocation());
  // Both anchors sit on one point, so the player's face marks his own share of the towns, to be
  // compared with the friend's progress. At a share of 0.25 it stands a quarter of the way along.
  _ownFace->transform().SetAnchors({{own, 0.5f}, {own, 0.5f}});
  _ownFace->Show(gameState()->Account->GetCurrentAvatarKey());
}

void PopupSocialFriend::Fields(Engine::FieldList& f) {
  f("card", _card);
  f("AvatarImage", _avatarImage);
  f("placeImage", _placeImage);
  f("flagImage", _flagImage);
  f("ownFace", _ownFace);
  f("pin", _pin);
  f("NameLabel", _nameLabel);
  f("townLabel", _townLabel);
  f("BoostLabel", _boostLabel);
  f("progress", _progress);
  f("PGIcon", _pgIcon);
  f("GCIcon", _gcIcon);
  f("ShowProfile", &PopupSocialFriend::ShowProfile);
  f("RemoveFriend", &PopupSocialFriend::RemoveFriend);
}

}  // namespace Tovra
