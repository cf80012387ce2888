/*
 * Shows a player's passport: face, name, collection, trophies, profits, visas and the way through
 * the towns. ShowProfile stores whose it is before the popup opens, and OnBeforeShow then takes
 * one of two paths. The player's own is drawn from the saved game and drawn again when his name or
 * face changes, while another's waits for the server and may end in an error. Both go through
 * RefreshProfile, which hands the parts to the smaller Show methods, and then through Unfold,
 * which turns from the loading sign to the page.
 */
#include "game/UI/Popup/Profile/PopupProfile.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Friends/ProfileStateManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/ProfileState.h"
#include "game/State/Player/ProfileSummaries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Components/Records/LocationInfoComponent.h"
#include "game/UI/Components/Text/PlayerName.h"
#include "game/UI/Popup/Profile/CountryVisa.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupProfile> RegisteredPopupProfile;

// Puts a count beside its total, so "12" and 40 give "12 / 40".
std::string Of(std::string_view count, int all) { return std::string(count) + " / " + std::to_string(all); }

// One that the server has left out counts nothing.
template <class Summary>
Summary OrNone(const Engine::Ptr<Summary>& summary) {
  // Returns a copy or a newly made summary, so callers need no check for null.
  return summary ? *summary : Summary();
}

void ShowByRarity(const std::vector<Engine::Ref<Engine::Label>>& labels, const RaritySummary& summary) {
  // The order must match that of the labels, from common to legendary. There may be fewer labels
  // than four, but not more, as each one reads its own place in this array.
  const int counts[] = {summary.CommonsUnlockedCount, summary.RaresUnlockedCount, summary.EpicsUnlockedCount,
                        summary.LegendariesUnlockedCount};
  for (std::size_t rarity = 0; rarity < labels.size(); rarity++)
    labels[rarity]->SetText(std::to_string(counts[rarity]));
}

}  // namespace

void PopupProfile::Open(const ScreenRequest& request) {
  ShowProfile(request.Key.empty() ? gameState()->Account->PlayerID() : request.Key);
}

void PopupProfile::ShowProfile(std::string_view playerId) {
  _playerId = playerId;
  // Set before Show, because OnBeforeShow decides by it what is drawn and where the data comes
  // from.
  IsOwnProfile = _playerId == gameState()->Account->PlayerID();
  Show();
}

void PopupProfile::ShowAvatarLoading(bool isLoading) {
  // On another player's passport it stays on "Avatar", even while a change of the player's own
  // face is under way.
  _avatarLoading->Show(isLoading && IsOwnProfile ? "Loading" : "Avatar");
}

void PopupProfile::EditName() { Screens::Show("PopupChooseName", {.Source = "none"}); }

void PopupProfile::EditAvatar() { Screens::Show("PopupAvatar"); }

void PopupProfile::OnBeforeShow() {
  // Stays until Unfold, or until "Error" takes its place.
  _loadingToggle->Show("Loading");
  ShowAvatarLoading(false);
  _editNameButton->SetActive(IsOwnProfile);
  _editAvatarButton->SetActive(IsOwnProfile);
  // Asked again whenever a popup changes its state, since alerts are cleared in the avatar popup
  // and not here.
  KeepFresh([this] { _avatarBadgeRoot->SetActive(IsOwnProfile && EconomyQueries::HasOpenedProfile()); },
            {GameEvents::OnPopupStateChanged});
  if (IsOwnProfile) {
    // The two functions name the values to watch, name and face, which are just what can be edited
    // from this page.
    KeepFresh([this] { RefreshProfile(*ProfileState::FromGameState()); },
              {[] { return gameState()->Account->PlayerName; },
               [] { return gameState()->Account->AvatarSelection; }});
    // The saved game has everything at hand, so the page opens without asking the server.
    return Unfold();
  }
  const auto take = [this](const Engine::Ptr<ProfileState>& profile) {
    // Without a profile nothing is drawn and the page is not unfolded.
    if (!profile) return _loadingToggle->Show("Error");
    RefreshProfile(*profile);
    Unfold();
  };
  ProfileStateManager::QueryForProfileState(_playerId, take, Showing());
}

void PopupProfile::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("LoadingToggle", _loadingToggle);
  f("AvatarLoading", _avatarLoading);
  f("AvatarImage", _avatarImage);
  f("NameLabel", _nameLabel);
  f("StrainCount", _strainCount);
  f("EventStrainCount", _eventStrainCount);
  f("EventStrains", _eventStrains);
  f("ManagerCount", _managerCount);
  f("TableCount", _tableCount);
  f("SkillCount", _skillCount);
  f("TimePlayed", _timePlayed);
  f("TimePlayedRoot", _timePlayedRoot);
  f("StrainsByRarity", _strainsByRarity);
  f("ManagersByRarity", _managersByRarity);
  f("BronzeTrophyCount", _bronze.Count);
  f("BronzeTrophyRoot", _bronze.Root);
  f("SilverTrophyCount", _silver.Count);
  f("SilverTrophyRoot", _silver.Root);
  f("GoldTrophyCount", _gold.Count);
  f("GoldTrophyRoot", _gold.Root);
  f("DiamondTrophyCount", _diamond.Count);
  f("DiamondTrophyRoot", _diamond.Root);
  f("UsaProfit", _usa.Amount);
  f("UsaProfitRoot", _usa.Root);
  f("CanadaProfit", _canada.Amount);
  f("CanadaProfitRoot", _canada.Root);
  f("EuropeProfit", _europe.Amount);
  f("EuropeProfitRoot", _europe.Root);
  f("MoonProfit", _moon.Amount);
  f("MoonProfitRoot", _moon.Root);
  f("UKIProfit", _britain.Amount);
  f("UKIProfitRoot", _britain.Root);
  f("AUSProfit", _australia.Amount);
  f("AUSProfitRoot", _australia.Root);
  f("MarsProfit", _mars.Amount);
  f("MarsProfitRoot", _mars.Root);
  f("Visas", _visas);
  f("HighestLocationInfo", _highestLocationInfo);
  f("Place", _place);
  f("StarsRoot", _stars);
  f("Towns", _towns);
  f("Way", _way);
  f("OwnPlace", _ownPlace);
  f("OwnFace", _ownFace);
  f("EditNameButton", _editNameButton);
  f("EditAvatarButton", _editAvatarButton);
  f("AvatarBadgeRoot", _avatarBadgeRoot);
  f("EditName", &PopupProfile::EditName);
  f("EditAvatar", &PopupProfile::EditAvatar);
}

void PopupProfile::RefreshProfile(const ProfileState& profile) {
  _avatarImage->Show(profile.AvatarSelection);
  PlayerName::Show(*_nameLabel, profile.Name);
  _tableCount->SetText(Of(profile.UnlockedTableCount, ProfileQueries::AllTableCount()));
  _skillCount->SetText(std::to_string(profile.TotalSkillPoints));
  // Nobody tells others how long he has played.
  _timePlayedRoot->SetActive(IsOwnProfile);
  // Written for everybody, though it is always the time of this game; on another's passport the
  // root hidden above keeps it out of sight.
  _timePlayed->SetText(Quelmar::QuelmarTimespanExtensions::ToReadableString(
      Quelmar::Duration(gameState()->Totals->TimeSpentInGame), 2));
  ShowCollection(profile);
  ShowTrophies(profile);
  ShowCountries(profile);
  ShowWay(profile.HighestLocation);
}

void PopupProfile::ShowCollection(const ProfileState& profile) {
  const StrainStateSummary strains = OrNone(profile.StrainSummary);
  _strainCount->SetText(
      Of(std::to_string(strains.TotalStrainUnlocked()), StrainStateQuery::AllNonEventStrainSettingsCount()));
  ShowByRarity(_strainsByRarity, strains);
  const ManagerStateSummary managers = OrNone(profile.ManagerSummary);
  _managerCount->SetText(
      Of(std::to_string(managers.TotalManagersUnlocked()), ManagerStateQuery::TotalManagerCount()));
  ShowByRarity(_managersByRarity, managers);
  const int eventStrains = ProfileQueries::ProfileAllEventStrainsCount();
  // Without event strains in the configuration the whole part is hidden, rather than showing a
  // count out of 0.
  _eventStrains->SetActive(eventStrains > 0);
  _eventStrainCount->SetText(Of(profile.EventStrainsCount, eventStrains));
}

void PopupProfile::ShowTrophies(const ProfileState& profile) {
  const TrophyStateSummary won = OrNone(profile.TrophySummary);
  // The first entry spells out std::pair so that the type of the list can be deduced; the braces
  // after it follow that type.
  for (const auto& [trophy, count] : {std::pair(&_bronze, won.BronzeCount),
                                      {&_silver, won.SilverCount},
                                      {&_gold, won.GoldCount},
                                      {&_diamond, won.DiamondCount}}) {
    // A trophy never won is hidden together with its count.
    trophy->Root->SetActive(count > 0);
    trophy->Count->SetText(std::to_string(count));
  }
}

void PopupProfile::ShowCountries(const ProfileState& profile) {
  const ProfitStateSummary earned = OrNone(profile.ProfitSummary);
  // Amounts are text and are held by pointer into the local summary, which lives until the loop is
  // over.
  for (const auto& [country, amount] : {std::pair(&_usa, &earned.USApps),
                                        {&_canada, &earned.CApps},
                                        {&_europe, &earned.EUpps},
                                        {&_moon, &earned.MOpps},
                                        {&_britain, &earned.UKIpps},
                                        {&_australia, &earned.AUSpps},
                                        {&_mars, &earned.MARpps}}) {
    // The first country is shown even without profit, so the part is never empty. The others are
    // hidden while their amount is "" or "0".
    country->Root->SetActive(country == &_usa || (!amount->empty() && *amount != "0"));
    country->Amount->SetText(*amount);
  }
  // Every visa gets the same place among all towns and works out for itself how much of its own
  // country that covers.
  for (const auto& visa : _visas) visa->Show(ProfileQueries::PlaceOfTown(profile.HighestLocation));
}

void PopupProfile::ShowWay(std::string_view highestLocation) {
  // Who has no town yet is at home.
  const auto& known = GameSettingsManager::FindLocation(highestLocation);
  // Set before Refresh and before LocationSettings is asked for the picture, as both go by this
  // id.
  _highestLocationInfo->LocationId = known ? known->LocationId : TutorialLocationId;
  _highestLocationInfo->Refresh();
  // They count what the one who looks has renovated.
  _stars->SetActive(IsOwnProfile);
  _place->SetSprite(AssetManager::FindSprite(_highestLocationInfo->LocationSettings()->IconName));

  const int all = ProfileQueries::TownCount();
  // The cast makes it a division of floats: place 3 of 12 gives 0.25, where whole numbers would
  // give 0. Without any towns the share is 0 instead of a division by zero.
  const auto share = [all](int place) { return all > 0 ? static_cast<float>(place) / all : 0.0f; };
  // A place of 0 or less means no town yet, and the text then tells only the total.
  const int place = ProfileQueries::PlaceOfTown(highestLocation);
  // Towns can be passed over, so it tells how far and not how many.
  _towns->SetText(
      Strings::Format(place > 0 ? Language::Lookup("profile-town", "Town <color=#2f9349>{0}</color> of {1}")
                                : Language::Lookup("profile-no-town", "{1} towns to go"),
                      {std::to_string(place), std::to_string(all)}));
  _way->SetFillAmount(share(place));
  // The player's own face marks the way only on another's passport, to compare the two. On his own
  // the filled way already tells it.
  _ownPlace->SetActive(!IsOwnProfile);
  if (IsOwnProfile) return;
  _ownFace->Show(gameState()->Account->GetCurrentAvatarKey());
  const float own = share(ProfileQueries::PlaceOfTown(EconomyQueries::HighestUnlockedLocation()));
  // Both anchors lie on one point, so the marker stands at that share of the width and at half the
  // height. With 6 of 12 towns it is in the middle.
  _ownPlace->transform().SetAnchors({{own, 0.5f}, {own, 0.5f}});
}

void PopupProfile::Unfold() {
  // Must come before the lookup below, which searches the content that is active now. Content
  // without a clip player simply appears.
  _loadingToggle->Show("Profile");
  if (const auto book = Engine::FindOn<Engine::ClipPlayer>(*_loadingToggle->ActiveContentTransform()))
    book->Play();
}

}  // namespace Tovra
