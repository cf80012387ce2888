#pragma once

#include "game/Skins/ClothingSettings.h"

namespace Tovra {

// Decides which sprite each part of a figure shows: a fixed look, or one drawn from a wardrobe.
class Outfit final : public Engine::Component {
 public:
  enum class Gender { male, female };
  using Skin = ClothingSettings::Skin;

  // Asks a step to draw its own index, as any index outside its list does.
  static constexpr int AnyIndex = -1;

  // Leaves a fixed look as it is.
  void Randomize();
  // Draws again while the wardrobe yields a twin, within reason.
  void RandomizeUnlike(const Outfit& neighbour);
  void SetSlotsFromManualAssignment();
  void SetManualAssignmentFromSlots();

  // The steps of Randomize.
  void RandGender();
  void RandSkintone();
  void RandHead();
  void RandGloves(int index);
  void RandUpperBody(int index);
  void RandPants(int index);
  void RandShoes(int index);

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<ClothingSettings> Clothes;
  bool randomizeOnStart = false;
  Gender gender = Gender::male;
  Skin skintone = Skin::caucasian;
  // The stored look. The head of a manager's is the portrait.
  ClothingSprites ManualAssignment;
  // Any may be absent.
  OutfitParts ClothingSlots;
  // The index that was chosen last.
  int rand = 0;

 private:
  template <class Item>
  using List = std::vector<Item> ClothingSettings::*;

  // Empty without a wardrobe.
  template <class Item>
  const std::vector<Item>& OfGender(List<Item> male, List<Item> female) const;
  // None from an empty list.
  template <class Item>
  const Item* Choose(const std::vector<Item>& items, int index = AnyIndex);
  // In the same clothes, or with the same face and hair.
  bool IsTwinOf(const Outfit& other) const;
  // Of a colour that goes with the skin.
  const ClothingSettings::HairColor* ChooseHair() const;

  bool _isDrawn = false;
};

constexpr auto EnumNames(Outfit::Gender) { return "male, female"; }

}  // namespace Tovra
