/*
 * Checks how a figure is dressed, either at random from a wardrobe or with a fixed look. Some
 * tests build a small wardrobe whose sprite names tell gender, set and skin tone, so that the name
 * of a worn sprite shows how it was chosen. Others use the shipped layouts and look for missing
 * parts, mismatched sets or shared portraits. Randomize writes its choice to ManualAssignment,
 * which the tests read after each draw, and ClothingSlots holds the renderers that show it.
 */
#include <deque>
#include <set>

#include "engine/Core/Random.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Records/Json.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Skins/Outfit.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAre;

class OutfitTest : public StageTest {
 protected:
  // A fixed seed makes the draws the same on each run, so the tests that count results over many
  // draws do not fail by chance.
  OutfitTest() { Random::Seed(1); }

  Outfit& Make(std::string_view layout) { return *FindOn<Outfit>(Layouts::Instantiate(layout, Root())); }
  const Sprite* Named(std::string name) { return &_sprites.emplace_back(Sprite{.Name = std::move(name)}); }

  // Sprites are called after gender, index and skin tone: "f2/4".
  Outfit& DressedFrom(int sets, int tones) {
    Outfit& outfit = Make("Figures/Customer");
    ClothingSettings& clothes = Root().AddChild("Wardrobe").Add<ClothingSettings>();
    outfit.Clothes = clothes;
    // Gives one list of clothes the wanted number of sets and tones. The vary function decides
    // which fields of a variation receive the sprite, since heads, shirts and shoes have different
    // ones.
    const auto fill = [&](auto& items, std::string gender, auto vary) {
      items.resize(sets);
      for (int set = 0; set < sets; set++) {
        for (int tone = 0; tone < tones; tone++) {
          vary(items[set].skintone_variations.emplace_back(),
               Named(gender + std::to_string(set) + "/" + std::to_string(tone)));
        }
      }
    };
    const auto fillBoth = [&](auto& male, auto& female, auto vary) {
      fill(male, "m", vary);
      fill(female, "f", vary);
    };
    fillBoth(clothes.MaleHeads, clothes.FemaleHeads, [](auto& v, auto* sprite) { v.head = sprite; });
    fillBoth(clothes.MaleShirts, clothes.FemaleShirts,
             [](auto& v, auto* sprite) { v.torso = v.lower_arm_back = sprite; });
    // Gloves and shirts both bring a sprite for the lower back arm, which lets a test see which of
    // the two wins.
    fillBoth(clothes.MaleGloves, clothes.FemaleGloves,
             [](auto& v, auto* sprite) { v.back_hand = v.lowerarm_back = sprite; });
    fillBoth(clothes.MalePants, clothes.FemalePants, [](auto& v, auto* sprite) { v.hips = sprite; });
    fillBoth(clothes.MaleShoes, clothes.FemaleShoes, [](auto& v, auto* sprite) { v.foot_back = sprite; });
    return outfit;
  }

 private:
  // Wardrobes keep plain pointers to these sprites. A deque leaves its elements in place when it
  // grows at the end, where a vector could move them and leave the pointers dangling.
  std::deque<Sprite> _sprites;
};

TEST_F(OutfitTest, ARandomLookHasOneGenderOneSkinAndOneSetOfClothes) {
  Outfit& outfit = DressedFrom(3, 5);
  const ClothingSprites& look = outfit.ManualAssignment;
  std::set<std::string> seen;
  for (int draw = 0; draw < 400; draw++) {
    outfit.Randomize();
    const std::string name = look.Torso->Name;
    EXPECT_EQ(name.front(), outfit.gender == Outfit::Gender::male ? 'm' : 'f');
    // The tone's index in the name equals the number of the enum value, so this holds only while
    // the tones stand in the order of Outfit::Skin.
    EXPECT_EQ(name.back() - '0', static_cast<int>(outfit.skintone));
    // A head shares gender and tone with the clothes but may come from another set, so only the
    // first and last letter are compared.
    EXPECT_EQ(look.Head->Name.front(), name.front());
    EXPECT_EQ(look.Head->Name.back(), name.back());
    for (const Sprite* part : {look.BackHand, look.Hips, look.BackFoot}) EXPECT_EQ(part->Name, name);
    EXPECT_EQ(look.BackArmLower, look.Torso) << "the sleeve covers the glove";
    seen.insert(name);
  }
  // Two genders, three sets and five tones make 30 looks, and 400 draws are enough to see them
  // all.
  EXPECT_EQ(seen.size(), 2u * 3 * 5);
}

TEST_F(OutfitTest, WhoeverIsDrawnBesideAnotherIsNoTwinUnlessTheWardrobeHasNobodyElse) {
  Outfit& first = Make("Figures/Customer");
  Outfit& second = Make("Figures/Customer");
  const ClothingSprites& one = first.ManualAssignment;
  const ClothingSprites& other = second.ManualAssignment;
  for (int draw = 0; draw < 500; draw++) {
    first.Randomize();
    second.RandomizeUnlike(first);
    EXPECT_NE(one.Torso, other.Torso);
    // Two figures may share a head or a hairstyle, but not both at once.
    EXPECT_FALSE(one.Head == other.Head && one.Hair == other.Hair);
  }
  first.Clothes = second.Clothes = Ref<ClothingSettings>();
  // With no wardrobe there is nothing different to find. The check is that the call returns
  // instead of drawing for ever.
  second.RandomizeUnlike(first);
}

TEST_F(OutfitTest, ASparseWardrobeFallsBackAndHidesWhatItLacks) {
  Outfit& outfit = DressedFrom(4, 2);
  // Four shirts are left with two pairs of gloves, and the first trousers have no variation, so a
  // draw meets both a list that is too short and an empty entry.
  outfit.Clothes->MaleGloves.resize(2);
  outfit.Clothes->MalePants.front().skintone_variations.clear();
  const Sprite* const nose = outfit.ManualAssignment.Nose = Named("Nose");
  std::set<std::string> worn;
  for (int draw = 0; draw < 200; draw++) {
    outfit.Randomize();
    const ClothingSprites& look = outfit.ManualAssignment;
    if (outfit.gender == Outfit::Gender::male) worn.insert(look.Torso->Name + " " + look.BackHand->Name);
    // The wardrobe has two tones instead of five, and the heads then come in the first tone
    // whatever skin was drawn.
    EXPECT_EQ(look.Head->Name.back(), '0');
  }
  // Sets 2 and 3 have no gloves of their own and fall back to those of set 0. The names come
  // sorted because they are kept in a std::set.
  EXPECT_THAT(worn, ElementsAre("m0/0 m0/0", "m1/0 m1/0", "m2/0 m0/0", "m3/0 m0/0"));
  const OutfitParts& slots = outfit.ClothingSlots;
  // These heads bring no hair, eyes, nose or mouth, so the slots are switched off instead of
  // showing something stale. The nose assigned by hand stays in ManualAssignment although its slot
  // is hidden.
  for (const auto& slot : {slots.Hair, slots.Eyes, slots.Nose, slots.Mouth}) EXPECT_FALSE(slot->IsEnabled());
  EXPECT_EQ(outfit.ManualAssignment.Nose, nose);
}

TEST_F(OutfitTest, AFixedLookShowsAtTheStartAndIsNeverDrawnAnew) {
  Outfit& outfit = DressedFrom(3, 5);
  outfit.randomizeOnStart = false;
  // A figure may lack a slot, and dressing it must cope with the null.
  outfit.ClothingSlots.Hair = nullptr;
  // Each part gets a sprite called after itself, so a sprite that ends up in the wrong slot shows
  // by its name.
  ForEachBodyPart([&](const char* part, auto& sprite) { sprite = Named(part); }, outfit.ManualAssignment);
  outfit.Started();
  // With randomizeOnStart off, even an explicit call must leave the fixed look as it is.
  outfit.Randomize();
  const auto check = [](std::string_view part, auto& slot) {
    if (part == "Hair") return;
    EXPECT_EQ(slot->Object().Name(), part);
    EXPECT_EQ(slot->sprite()->Name, part);
  };
  ForEachBodyPart(check, outfit.ClothingSlots);
}

TEST_F(OutfitTest, TheShippedWardrobesDressEveryPartInMatchingSetsFromOnePage) {
  for (const char* layout : {"Figures/Worker", "Figures/Customer"}) {
    Outfit& outfit = Make(layout);
    const ClothingSettings& clothes = *outfit.Clothes;
    // Equal sizes collapse to one element in the set, which must match the number of shirts. A
    // shorter list would make some outfits borrow a part from set 0.
    EXPECT_THAT((std::set{clothes.MaleGloves.size(), clothes.MalePants.size(), clothes.MaleShoes.size()}),
                ElementsAre(clothes.MaleShirts.size()));
    EXPECT_THAT(
        (std::set{clothes.FemaleGloves.size(), clothes.FemalePants.size(), clothes.FemaleShoes.size()}),
        ElementsAre(clothes.FemaleShirts.size()));
    std::set<const Texture*> pages;
    for (int draw = 0; draw < 500; draw++) {
      outfit.Randomize();
      // A missing sprite enters the set as null, so the single check below covers both an
      // undressed part and a part from a second page.
      ForEachBodyPart([&](const char*, auto& sprite) { pages.insert(sprite ? sprite->Page : nullptr); },
                      outfit.ManualAssignment);
    }
    EXPECT_THAT(pages, ElementsAre(testing::NotNull())) << layout;
  }
}

TEST_F(OutfitTest, BrowsMatchTheHairAndFairHairComesOnlyWithFairSkin) {
  Outfit& outfit = Make("Figures/Customer");
  // The dye is the end of the sprite's name from its last hyphen, such as "-Blond". The brows
  // belong to the Eyes sprite, so its name must end like that of the hair.
  const auto dye = [](const Sprite* sprite) { return sprite->Name.substr(sprite->Name.rfind('-')); };
  std::set<std::string> onFairSkin, onDarkSkin;
  for (int draw = 0; draw < 500; draw++) {
    outfit.Randomize();
    const bool isFair = outfit.skintone == Outfit::Skin::caucasian || outfit.skintone == Outfit::Skin::asian;
    (isFair ? onFairSkin : onDarkSkin).insert(dye(outfit.ManualAssignment.Hair));
    EXPECT_EQ(dye(outfit.ManualAssignment.Eyes), dye(outfit.ManualAssignment.Hair));
  }
  EXPECT_THAT(onFairSkin, ElementsAre("-Black", "-Blond", "-Brown", "-Ginger", "-Grey"));
  // Blond and ginger hair must not appear here, although both do with the two fair skins.
  EXPECT_THAT(onDarkSkin, ElementsAre("-Black", "-Brown", "-Grey"));
}

TEST_F(OutfitTest, EveryManagerOfTheWorldHasATemplateWithAPortraitOfItsOwn) {
  // The managers come from the configuration file in the resources, so one added there without a
  // template or portrait makes this test fail.
  const auto document =
      Json::Parse<GameConfigData>(application.resources().Read("Config/LocalGameConfig.json"));
  // With an empty list the loop would check nothing and the test would pass.
  ASSERT_FALSE(document.Settings.Managers.empty());
  std::set<const Sprite*> portraits;
  for (const Ptr<ManagerSetting>& manager : document.Settings.Managers) {
    const Outfit& outfit = Make("Figures/Managers/" + manager->PrefabName);
    EXPECT_FALSE(outfit.randomizeOnStart);
    // The insertion fails if an earlier manager already has this head, so the check covers both a
    // missing and a shared portrait.
    EXPECT_TRUE(outfit.ManualAssignment.Head && portraits.insert(outfit.ManualAssignment.Head).second)
        << manager->Key;
  }
}

}  // namespace
}  // namespace Tovra
