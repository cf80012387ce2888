/*
 * Checks how names are resolved to sprites, templates and avatars, and that crates and rarities
 * have matching art. A sprite name passes through the aliases of the current configuration before
 * it is looked up, and a caller may supply a default for names that lead nowhere. Tests that need
 * aliases or avatars set them with Configure; the others use the art as it is.
 */
#include <gmock/gmock.h>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Strains/StrainManager.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/Skins/Outfit.h"
#include "game/Skins/RarityColors.h"
#include "game/Skins/RarityFrames.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/NameOf.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using Assets = EconomyTest;

TEST_F(Assets, ANameGivesItsSpriteALooseOneOrSilentlyTheDefault) {
  const Engine::Sprite* tray = AssetManager::FindSprite("Tray");
  EXPECT_EQ(NameOf(tray), "Tray");
  // The parts of a name may come in another order, but capitals matter, as "tray" shows.
  EXPECT_EQ(NameOf(AssetManager::FindSprite("Crate1-Icon")), "Icon-Crate1");
  EXPECT_EQ(AssetManager::FindSprite("tray"), nullptr);
  EXPECT_EQ(AssetManager::FindSprite("Nothing", tray), tray);
  EXPECT_EQ(AssetManager::FindSprite("", tray), tray);
}

TEST_F(Assets, WhatTheHudShowsOfAPlaceLiesWithTheControls) {
  const auto pageOf = [](const char* name) { return AssetManager::FindSprite(name)->Page; };
  for (const char* name : {"Location-Tutorial", "Location-35", "Landmark-Fair"}) {
    EXPECT_NE(pageOf(name), pageOf("Clock"));
    // Sharing a page with "Clock" is what places the small copy among the controls. A sprite
    // without such a copy is returned as it is, and null stays null.
    EXPECT_EQ(AssetManager::SmallCopyOf(AssetManager::FindSprite(name))->Page, pageOf("Clock")) << name;
  }
  const Engine::Sprite* tray = AssetManager::FindSprite("Tray");
  EXPECT_EQ(AssetManager::SmallCopyOf(tray), tray);
  EXPECT_EQ(AssetManager::SmallCopyOf(nullptr), nullptr);
}

TEST_F(Assets, TheFirstAliasCountsUntilADocumentBringsOthers) {
  const Engine::Sprite* tray = AssetManager::FindSprite("Tray");
  Configure(
      R"("artAlias": [{"o": "Tray", "n": "Clock"}, {"o": "Tray", "n": "Ring"}, {"o": "Clock", "n": "Gone"}])");
  RunFrames();
  // Of the two aliases for "Tray" the first wins. The result is not sent through the aliases
  // again, or "Clock" would lead on to "Gone".
  EXPECT_EQ(NameOf(AssetManager::LateBindSprite(tray)), "Clock");
  // The last argument switches the aliases off and gives the sprite that really has this name.
  EXPECT_EQ(AssetManager::FindSprite("Tray", nullptr, false), tray);
  EXPECT_EQ(NameOf(AssetManager::LateBindSprite(AssetManager::FindSprite("Tray"))), "Clock");

  // An empty list leaves the earlier aliases in force. A list with entries replaces them all, so
  // "Tray" is itself again afterwards.
  Configure(R"("artAlias": [])");
  EXPECT_EQ(NameOf(AssetManager::FindSprite("Tray")), "Clock");
  Configure(R"("artAlias": [{"o": "Ring", "n": "Clock"}])");
  EXPECT_EQ(AssetManager::FindSprite("Tray"), tray);
  EXPECT_EQ(NameOf(AssetManager::FindSprite("Ring")), "Clock");
}

TEST_F(Assets, ATemplatesNameCannotLeadOutOfItsFolders) {
  EXPECT_TRUE(AssetManager::FindPrefab<Outfit>("Outfit-Manager02"));
  EXPECT_FALSE(AssetManager::FindPrefab<Outfit>("CrateSkins"));
  EXPECT_FALSE(AssetManager::FindPrefab("../Worker"));
  // Only the path that climbs out of the folders is logged; asking for "CrateSkins" as an Outfit
  // fails without an entry.
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("Failed to find prefab: ../Worker")));
}

TEST_F(Assets, AnAvatarIsAManagersHeadOrAPicture) {
  std::vector<std::string> delivered;
  for (const char* name : {"Outfit-Manager02", "Nobody", "avatar-male-1"})
    AssetManager::GetAvatar(name, [&](const Engine::Sprite* sprite) { delivered.push_back(NameOf(sprite)); });
  // For "Nobody" the callback is not called at all, so code that waits for an avatar must cope
  // with getting no answer.
  EXPECT_THAT(delivered, ElementsAre("Manager02-Head", "avatar-male-1"));
}

TEST_F(Assets, AnAvatarWithoutAPictureShowsTheDefaultOne) {
  Configure(R"("defaults": {"defaultAvatar": "avatar-grandma"}, "avatars": [
      {"k": "drawn", "ak": "avatar-male-1"}, {"k": "undrawn", "ak": "avatar-nobody-drew"}])");
  EXPECT_EQ(NameOf(AvatarSetting::PictureOf("drawn")), "avatar-male-1");
  EXPECT_EQ(NameOf(AvatarSetting::PictureOf("undrawn")), "avatar-grandma");
  EXPECT_EQ(NameOf(AvatarSetting::PictureOf("unknown")), "avatar-grandma");
  // A known avatar whose picture is missing is logged, while an unknown key falls back to the
  // default in silence.
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("avatar-nobody-drew")));
}

TEST_F(Assets, EveryCrateAndEveryRarityHasItsLook) {
  // The loop relies on the enum running from 0 without gaps and on PremiumVaultCrate being its
  // last kind. A kind added after it would go unchecked.
  for (int kind = 0; kind <= static_cast<int>(CrateSkinType::PremiumVaultCrate); kind++) {
    const auto type = static_cast<CrateSkinType>(kind);
    EXPECT_EQ(NameOf(CrateSkinsPrefab::IconOf(type)), "Icon-" + std::string(Engine::EnumName(type)));
  }
  using enum RarityLevels;
  for (const RarityLevels rarity : {Common, Rare, Epic, Legendary}) {
    const std::string name(Engine::EnumName(rarity));
    const auto* look = StrainManager::Instance()->strainVisualSO.GetVisualForRarity(rarity);
    ASSERT_TRUE(look) << name;
    // The glow colour is kept in two places, the strain visuals and RarityColors, and both have to
    // be changed together.
    EXPECT_EQ(look->dailyDealGlowColor, RarityColors::Lookup(rarity));
    EXPECT_EQ(NameOf(RarityFrames::Lookup(rarity)), "Frame-Card-" + name);
  }
  EXPECT_EQ(RarityColors::Lookup(Epic), Engine::Color::FromRgb(0x7c5cc4));
}

}  // namespace
}  // namespace Tovra
