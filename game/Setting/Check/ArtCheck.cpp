/*
 * Looks up the sprites, outfits and currency skins that the settings name, and reports those that
 * the art lacks at the place in the document that names them. CheckDocument goes through the main
 * settings in four groups, and CheckBalance through the balance of one event; both pass the names
 * down to the same few Expect helpers. Nothing is returned, as the findings go to the Place
 * objects. Sprites are looked up through the document's alias table, so a changed alias can change
 * the outcome for other rows.
 */
#include "game/Setting/Check/ArtCheck.h"

#include "engine/Storage/PackageIndex.h"
#include "engine/Storage/Resources.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/Event/EventManagerVisualSetting.h"
#include "game/Setting/Event/EventStrainVisualSetting.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/Features/SpriteNameAliasSettings.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Skins/AssetCatalogue.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/Skins/Outfit.h"

namespace Tovra::Check {
namespace {

std::string NoSprite(std::string_view name) { return "the art has no sprite " + Quoted(name); }

// Among the pictures that the server has for games that lack them.
bool IsOffered(std::string_view name) {
  using Engine::PackageIndex;
  // Read at the first call and kept for the rest of the run, as this is asked anew for one avatar
  // after another.
  static const PackageIndex index = PackageIndex::Read(
      Engine::Resources::BuiltIn().Read("Packages/" + std::string(PackageIndex::FileName)));
  return std::ranges::any_of(index.Packages, [name](const auto& package) {
    // The label has to match as well as the name, since a package that carries the name alone need
    // not be a picture.
    return package.Carries(AssetCatalogue::PictureLabel) && package.Carries(name);
  });
}

}  // namespace

bool ArtCheck::HasSprite(std::string_view name) const {
  const auto& aliases = _document.Settings.SpriteNameAliases;
  // Null rows are skipped, and the first match wins. Only one step is taken: with A standing for B
  // and B for C, asking for A looks for B.
  const auto alias =
      std::ranges::find_if(aliases, [&](const auto& row) { return row && row->OriginalName == name; });
  if (alias != aliases.end()) name = (*alias)->Alias;
  return AssetManager::FindSprite(name, nullptr, false) != nullptr;
}

void ArtCheck::ExpectSprite(const Place& place, std::string_view name) const {
  // An empty name means that no picture is set, and passes; only a name that leads nowhere is
  // reported.
  if (!name.empty() && !HasSprite(name)) place.Report(NoSprite(name));
}

// The key names the field in the report, and the member fetches its value, so both must mean the
// same field. Thanks to std::invoke, the member may be a data member or a method without
// arguments.
template <class T, class Member>
void ArtCheck::ExpectSprites(const Rows<T>& rows, std::string_view key, Member name) const {
  for (const Row<T>& row : rows) ExpectSprite(row[key], std::invoke(name, *row.Record));
}

// An empty name is not excused here, as it is for sprites: it is looked up like any other.
void ArtCheck::ExpectOutfit(const Place& place, std::string_view name) const {
  place.Expect(AssetManager::HasPrefab<Outfit>(name), "the art has no outfit " + Quoted(name));
}

void ArtCheck::CheckDocument() const {
  // The target is looked up directly and not through HasSprite, which would take it for an alias
  // once more and accept a chain that the lookup of a single name does not follow.
  for (const auto& alias : Rows(_document["artAlias"], _document.Settings.SpriteNameAliases))
    alias["n"].Expect(AssetManager::FindSprite(alias->Alias, nullptr, false), NoSprite(alias->Alias));
  CheckPlaces();
  CheckCards();
  CheckStore();
  CheckFeatures();
}

// Sprite names of the event also go through the aliases of the main document, as HasSprite knows
// no others.
void ArtCheck::CheckBalance(const Balance& balance) const {
  ExpectSprite(balance["di"], balance->DefaultIcon);
  for (const auto& strain : Rows(balance["cardEventStrains"], balance->CardEventStrains))
    CheckStrain(strain, *strain.Record);
  // Only the boost icons are checked here; outfits are looked at in CheckCards.
  for (const auto& manager : Rows(balance["eventAssignedManagers"], balance->EventAssignedManagers))
    CheckBoostIcons(manager, *manager.Record);
  CheckBoosts(Rows(balance["eventStoreBoosts"], balance->EventStoreBoosts));
  // A plot without an override has an empty name and passes.
  ExpectSprites(Rows(balance["plots"], balance->AllPlots), "to", &PlotSetting::TableOverride);
  ExpectSprites(Rows(balance["eventSkills"], balance->EventSkills), "Icon", &SkillTreeSetting::Icon);
  ExpectSprites(Rows(balance["eventStoreBudOffers"], balance->EventStoreBudOffers), "i",
                &StoreBudOfferSetting::Icon);
  ExpectSprites(Rows(balance["eventDailyDeals"], balance->EventDailyDeals), "ico",
                &StoreDailyDealSetting::IconName);
  ExpectSprites(Rows(balance["eventAdOffers"], balance->EventAdOffers), "ico", &AdOfferSetting::IconName);
  // Kept in a variable because two fields of the same rows are checked.
  const Rows concentrates(balance["eventConcentrates"], balance->ConcentratesSettings);
  ExpectSprites(concentrates, "cir", &ConcentrateSettings::ConcentrateRowIcon);
  ExpectSprites(concentrates, "cip", &ConcentrateSettings::ConcentrateProductionIcon);
  // The names lie in a list of lists, so a report needs two indices: the third name of the first
  // room is found under 0 and then 2.
  for (std::size_t rooms = 0; const auto& bins : balance->DispensaryItems) {
    const Place place = balance["dispensaryItems"].Element(rooms++);
    for (std::size_t bin = 0; bin < bins.size(); bin++) ExpectSprite(place.Element(bin), bins[bin]);
  }
}

// Serves the strains of the document, the looks for events and the cards of a balance alike.
// Despite its name, PrefabName is looked up as a sprite here.
void ArtCheck::CheckStrain(const Place& place, const StrainSetting& strain) const {
  ExpectSprite(place["pn"], strain.PrefabName);
  ExpectSprite(place["bi"], strain.BudImageName);
  ExpectSprite(place["pi"], strain.PotImageName);
  ExpectSprite(place["pli"], strain.PlantImageName);
}

void ArtCheck::CheckBoostIcons(const Place& place, const ManagerSetting& manager) const {
  ExpectSprite(place["bico"], manager.BoostIconName);
  ExpectSprite(place["b2ico"], manager.Boost2IconName);
}

// A country's icon may be left empty here. Whether a country ends up without any is asked in
// CheckStore, for the boosts of the document only.
void ArtCheck::CheckBoosts(const Rows<ConsumableBoostSetting>& boosts) const {
  ExpectSprites(boosts, "i", &ConsumableBoostSetting::Icon);
  ExpectSprites(boosts, "ica", &ConsumableBoostSetting::CanadaIcon);
  ExpectSprites(boosts, "eui", &ConsumableBoostSetting::EuropeIcon);
  ExpectSprites(boosts, "moi", &ConsumableBoostSetting::MoonIcon);
  ExpectSprites(boosts, "gbi", &ConsumableBoostSetting::GBIcon);
  ExpectSprites(boosts, "ausi", &ConsumableBoostSetting::AUSIcon);
  ExpectSprites(boosts, "mai", &ConsumableBoostSetting::MarsIcon);
}

void ArtCheck::CheckPlaces() const {
  ExpectSprites(_document.Countries, "cashIcon", &CountrySetting::CashIconName);
  ExpectSprites(_document.Countries, "flagIcon", &CountrySetting::FlagIconName);
  ExpectSprites(_document.Locations, "ico", &LocationGameSettings::IconName);
  ExpectSprites(_document.Locations, "lndmrk", &LocationGameSettings::LandmarkIconName);
  for (const auto& location : _document.Locations)
    ExpectSprites(Rows(location["ps"], location->AllPlots), "to", &PlotSetting::TableOverride);
  // The icon of an event may be empty, but its currency skin may not be left out of the check:
  // that name is looked up in either case.
  for (const auto& event : Rows(_document["events"], _document.Settings.Events)) {
    ExpectSprite(event["i"], event->OwnIconName());
    event["cs"].Expect(AssetManager::HasPrefab<CurrencySkin>(event->CashSkinName),
                       "the art has no currency skin " + Quoted(event->CashSkinName));
  }
}

void ArtCheck::CheckCards() const {
  const GameSettings& settings = _document.Settings;
  for (const auto& strain : _document.Strains) CheckStrain(strain, *strain.Record);
  for (const auto& look : Rows(_document["eventStrainVisuals"], settings.EventStrainVisuals))
    CheckStrain(look, *look.Record);
  // Generic, because managers and their looks for events come as different types of rows that
  // share the fields used here.
  const auto checkManagers = [this](const auto& managers) {
    for (const auto& manager : managers) {
      ExpectOutfit(manager["pfab"], manager->PrefabName);
      CheckBoostIcons(manager, *manager.Record);
    }
  };
  checkManagers(_document.Managers);
  checkManagers(Rows(_document["eventManagerVisuals"], settings.EventManagerVisuals));
  ExpectSprites(_document.Skills, "Icon", &SkillTreeSetting::Icon);
}

void ArtCheck::CheckStore() const {
  const GameSettings& settings = _document.Settings;
  const Rows boosts(_document["consumableBoosts"], settings.ConsumableBoosts);
  CheckBoosts(boosts);
  // Complements CheckBoosts, which passes over empty names: here each boost must yield some icon
  // name for each country of the document. Whether the art has that sprite is not asked again.
  for (const auto& boost : boosts) {
    for (const std::string& country : _document.CountryIds)
      boost.Expect(!boost->IconNameForCountry(country).empty(), "has no icon in country " + Quoted(country));
  }
  ExpectSprites(Rows(_document["storeGemOffers"], settings.StoreGemOffers), "ico",
                &StoreGemOfferSetting::IconName);
  ExpectSprites(Rows(_document["storeBudOffers"], settings.StoreBudOffers), "i", &StoreBudOfferSetting::Icon);
  const Rows packages(_document["storePackages1"], settings.StorePackages1);
  ExpectSprites(packages, "fhi", &StorePackageSetting::FeatureHUDIcon);
  ExpectSprites(packages, "sci", &StorePackageSetting::StoreCardIcon);
  // Of these packages only the HUD icon is checked, while those above have a store card icon too.
  ExpectSprites(Rows(_document["storePackages2"], settings.StorePackages2), "fhi",
                &StoreLocationPackageSetting::FeatureHUDIcon);
  ExpectSprites(Rows(_document["dailyDeals"], settings.DailyDeals), "ico", &StoreDailyDealSetting::IconName);
  ExpectSprites(Rows(_document["adOffers"], settings.AdOffers), "ico", &AdOfferSetting::IconName);
  const Rows offers(_document["permanentOffers"], settings.PermanentOffers);
  ExpectSprites(offers, "ico", &PermanentOfferSetting::IconName);
  ExpectSprites(offers, "hico", &PermanentOfferSetting::HudIconName);
}

void ArtCheck::CheckFeatures() const {
  const GameSettings& settings = _document.Settings;
  // Held to a stricter rule than the avatars below: a picture that only the server offers does not
  // do for the default one.
  ExpectSprite(_document["defaults"]["defaultAvatar"], _document.Defaults.DefaultAvatar);
  for (const auto& avatar : Rows(_document["avatars"], settings.AvatarSettings)) {
    // An avatar whose picture can be had from the server may be missing in the art. The key is
    // compared with the packages as it stands, and goes through the aliases only when no package
    // carries it.
    if (!IsOffered(avatar->AddressableKey)) ExpectSprite(avatar["ak"], avatar->AddressableKey);
  }
  ExpectSprites(Rows(_document["goals2"], settings.DailyGoalSettings), "ico", &GoalSetting::IconName);
  ExpectSprites(Rows(_document["tournamentGoals"], settings.TournamentGoals), "ico", &GoalSetting::IconName);
  ExpectSprites(Rows(_document["dailyRewards"], settings.DailyRewards), "ico", &DailyRewardSetting::IconName);
  ExpectSprites(Rows(_document["hudAlerts"], settings.HUDAlertSettings), "IconSprite",
                &HUDAlertSetting::IconSprite);
}

}  // namespace Tovra::Check
