/*
 * Describes a wardrobe as nested plain records, one set of lists for male and one for female
 * figures. Clothes and heads hold variations by skin tone, and a variation groups the sprites that
 * must be worn together. Hair names the skins it suits, while mouths and noses are bare sprites.
 * The records hold data only; choosing from them is left to their users.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/Scene/Component.h"
#include "game/Skins/BodyParts.h"

namespace Tovra {

// A wardrobe from which figures draw their looks. Shirts, gloves, pants and shoes of one index belong
// together. An item has a variation for each skin tone, or one for all. Its name is only a label for the
// authors.
class ClothingSettings final : public Engine::Component {
 public:
  // The order must match the text in EnumNames below.
  enum class Skin { caucasian, hispanic, africanamerican, asian, middleeastern };
  // Has to grow with the enumeration, since nothing derives it.
  static constexpr int SkinCount = 5;

  using Sprites = std::vector<const Engine::Sprite*>;

  struct HeadVariation {
    // A plain pointer that the record does not own; null means that no sprite was set. The same
    // goes for the sprites in the other records.
    const Engine::Sprite* head = nullptr;
    void Fields(Engine::FieldList& f);
  };
  struct Head {
    std::string HeadName;
    // May hold a single entry that serves every tone, so check the size before using a skin tone
    // as an index.
    std::vector<HeadVariation> skintone_variations;
    void Fields(Engine::FieldList& f);
  };

  // A shirt brings sprites for the lower arms too, and so does a glove, which covers the same two
  // parts.
  struct ShirtVariation {
    const Engine::Sprite* torso = nullptr;
    const Engine::Sprite* arm_forward = nullptr;
    const Engine::Sprite* arm_back = nullptr;
    const Engine::Sprite* lower_arm_back = nullptr;
    const Engine::Sprite* lower_arm_forward = nullptr;
    void Fields(Engine::FieldList& f);
  };
  struct Shirt {
    std::string ShirtName;
    std::vector<ShirtVariation> skintone_variations;
    void Fields(Engine::FieldList& f);
  };

  struct GloveVariation {
    const Engine::Sprite* lowerarm_forward = nullptr;
    const Engine::Sprite* foreward_hand = nullptr;
    const Engine::Sprite* lowerarm_back = nullptr;
    const Engine::Sprite* back_hand = nullptr;
    void Fields(Engine::FieldList& f);
  };
  struct Glove {
    std::string GloveName;
    std::vector<GloveVariation> skintone_variations;
    void Fields(Engine::FieldList& f);
  };

  struct PantVariation {
    const Engine::Sprite* hips = nullptr;
    const Engine::Sprite* leg_forward = nullptr;
    const Engine::Sprite* leg_back = nullptr;
    void Fields(Engine::FieldList& f);
  };
  struct Pant {
    std::string PantName;
    std::vector<PantVariation> skintone_variations;
    void Fields(Engine::FieldList& f);
  };

  struct ShoeVariation {
    const Engine::Sprite* foot_forward = nullptr;
    const Engine::Sprite* foot_back = nullptr;
    void Fields(Engine::FieldList& f);
  };
  struct Shoe {
    std::string ShoeName;
    std::vector<ShoeVariation> skintone_variations;
    void Fields(Engine::FieldList& f);
  };

  struct HairColor {
    std::string HairColorName;
    // None are all.
    std::vector<Skin> Skins;
    // Sprites for the hair and for the eyebrows lie in separate lists, whose lengths nothing here
    // ties together.
    Sprites style_variations;
    Sprites eyebrow_variations;
    void Fields(Engine::FieldList& f);
  };

  void Fields(Engine::FieldList& f);

  std::vector<Head> MaleHeads;
  std::vector<HairColor> MaleHair;
  Sprites MaleMouths;
  Sprites MaleNoses;
  // This list and the next three are matched by index: shirt 2 goes with glove 2, pants 2 and
  // shoes 2. Inserting or removing an item in one list alone shifts the outfits after it.
  std::vector<Shirt> MaleShirts;
  std::vector<Glove> MaleGloves;
  std::vector<Pant> MalePants;
  std::vector<Shoe> MaleShoes;

  std::vector<Head> FemaleHeads;
  std::vector<HairColor> FemaleHair;
  Sprites FemaleMouths;
  Sprites FemaleNoses;
  // Matched by index like the male clothes, but independent of them.
  std::vector<Shirt> FemaleShirts;
  std::vector<Glove> FemaleGloves;
  std::vector<Pant> FemalePants;
  std::vector<Shoe> FemaleShoes;
};

// The parameter has no name because its type alone selects this overload. Standing in the
// namespace of the enumeration, it can be found through its argument.
constexpr auto EnumNames(ClothingSettings::Skin) {
  return "caucasian, hispanic, africanamerican, asian, middleeastern";
}

}  // namespace Tovra
