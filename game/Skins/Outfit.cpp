/*
 * Dresses a figure by putting sprites into its slots, either from the stored look in
 * ManualAssignment or by drawing from the wardrobe. A draw settles gender and skin tone first,
 * because the later steps choose their lists by gender and their variations by tone. One index is
 * then shared by gloves, shirt, pants and shoes, so that they match where the lists allow it. The
 * outcome is read back from the slots into ManualAssignment, which is also what two figures are
 * compared by.
 */
#include "game/Skins/Outfit.h"

#include <algorithm>

#include "engine/Clips/Puppet.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Tovra {

using namespace Engine;

namespace {

const ComponentRegistration<Outfit> RegisteredOutfit;

using Wardrobe = ClothingSettings;

// A small wardrobe may have nothing else.
constexpr int MostDraws = 10;

int CountOf(const auto& items) { return static_cast<int>(items.size()); }

const Sprite* AnyOf(const Wardrobe::Sprites& sprites) {
  // The upper bound of Range is exclusive, as its use for an index requires: three sprites give 0,
  // 1 or 2.
  return sprites.empty() ? nullptr : sprites[Random::Range(0, CountOf(sprites))];
}

template <class Item>
auto VariationOf(const Item* item, Outfit::Skin skin) -> decltype(item->skintone_variations.data()) {
  if (!item || item->skintone_variations.empty()) return nullptr;
  // Only a list with an entry for every tone can be indexed by tone. A shorter one falls back to
  // its first entry, whatever the skin.
  const bool hasAllTones = CountOf(item->skintone_variations) >= Wardrobe::SkinCount;
  return &item->skintone_variations[hasAllTones ? static_cast<int>(skin) : 0];
}

// Hands on a null sprite too and leaves the slot enabled or disabled as it was, unlike ShowOrHide.
void Dress(const Ref<SpriteRenderer>& slot, const Sprite* sprite) {
  if (slot) slot->SetSprite(sprite);
}

// A hidden slot keeps its sprite.
void ShowOrHide(const Ref<SpriteRenderer>& slot, const Sprite* sprite) {
  if (!slot) return;
  if (sprite) slot->SetSprite(sprite);
  slot->SetEnabled(sprite != nullptr);
}

}  // namespace

template <class Item>
const std::vector<Item>& Outfit::OfGender(List<Item> male, List<Item> female) const {
  // Static, because a reference is returned and has to outlive the call.
  static const std::vector<Item> nothing;
  return Clothes ? (*Clothes).*(gender == Gender::male ? male : female) : nothing;
}

template <class Item>
const Item* Outfit::Choose(const std::vector<Item>& items, int index) {
  if (items.empty()) return nullptr;
  // With 5 items, index 3 is taken as it is, while -1 or 7 draws from 0 to 4. An empty list leaves
  // rand unchanged.
  rand = index >= 0 && index < CountOf(items) ? index : Random::Range(0, CountOf(items));
  return &items[rand];
}

const Wardrobe::HairColor* Outfit::ChooseHair() const {
  const auto& colors = OfGender(&Wardrobe::MaleHair, &Wardrobe::FemaleHair);
  // A colour that lists no skins goes with all of them.
  const auto suits = [this](const Wardrobe::HairColor& color) {
    return color.Skins.empty() || std::ranges::count(color.Skins, skintone) > 0;
  };
  const auto count = static_cast<int>(std::ranges::count_if(colors, suits));
  if (count == 0) return nullptr;
  int left = Random::Range(0, count);
  // Only suiting colours count left down, as && stops at the others. With left at 2, two suiting
  // colours are passed over and the third is taken. Since left starts below count, the search
  // always ends on an element.
  return &*std::ranges::find_if(colors, [&](const auto& color) { return suits(color) && left-- == 0; });
}

void Outfit::Randomize() {
  if (!randomizeOnStart) return;
  // Set here so that a Started which comes after this call does not draw a second look over the
  // first.
  _isDrawn = true;
  RandGender();
  RandSkintone();
  RandHead();
  // The index is in range for shirts only. With 8 shirts and 6 pants, set 7 gives the eighth
  // shirt, and RandPants draws its own.
  const int set = Random::Range(0, CountOf(OfGender(&Wardrobe::MaleShirts, &Wardrobe::FemaleShirts)));
  // The shirt comes after the gloves, so that its sleeves cover the lower arms.
  RandGloves(set);
  RandUpperBody(set);
  RandPants(set);
  RandShoes(set);

  // Reading back a nose slot without a sprite would wipe the stored nose, so it is saved here and
  // put back below.
  const Sprite* const formerNose = ManualAssignment.Nose;
  SetManualAssignmentFromSlots();
  if (!ManualAssignment.Nose) ManualAssignment.Nose = formerNose;
  if (const Ref<Puppet> puppet = FindOn<Puppet>(Object())) puppet->Refresh();
}

void Outfit::RandomizeUnlike(const Outfit& neighbour) {
  Randomize();
  // The count starts at 1 for the draw above, so there are ten draws at most, and the last may
  // still be a twin.
  for (int draw = 1; draw < MostDraws && IsTwinOf(neighbour); draw++) Randomize();
}

void Outfit::SetSlotsFromManualAssignment() {
  ForEachBodyPart([](const char*, auto& slot, auto& sprite) { Dress(slot, sprite); }, ClothingSlots,
                  ManualAssignment);
}

void Outfit::SetManualAssignmentFromSlots() {
  const auto store = [](const char*, auto& slot, auto& sprite) {
    if (slot) sprite = slot->sprite();
  };
  ForEachBodyPart(store, ClothingSlots, ManualAssignment);
  // For the other parts, an absent slot leaves the stored sprite alone. The back hand is cleared
  // instead.
  if (!ClothingSlots.BackHand) ManualAssignment.BackHand = nullptr;
}

void Outfit::RandGender() { gender = Random::Range(0, 2) == 0 ? Gender::male : Gender::female; }

void Outfit::RandSkintone() { skintone = static_cast<Skin>(Random::Range(0, Wardrobe::SkinCount)); }

void Outfit::RandHead() {
  const auto* head = VariationOf(Choose(OfGender(&Wardrobe::MaleHeads, &Wardrobe::FemaleHeads)), skintone);
  // Without a head, nothing else of the face is drawn either, and those slots keep what they show.
  if (!head) return;
  ShowOrHide(ClothingSlots.Head, head->head);
  const auto* hair = ChooseHair();
  ShowOrHide(ClothingSlots.Hair, hair ? AnyOf(hair->style_variations) : nullptr);
  // Eyebrows come from the chosen hair colour so that both match. Without a suiting colour, both
  // slots are hidden.
  ShowOrHide(ClothingSlots.Eyes, hair ? AnyOf(hair->eyebrow_variations) : nullptr);
  const auto* nose = Choose(OfGender(&Wardrobe::MaleNoses, &Wardrobe::FemaleNoses));
  ShowOrHide(ClothingSlots.Nose, nose ? *nose : nullptr);
  const auto* mouth = Choose(OfGender(&Wardrobe::MaleMouths, &Wardrobe::FemaleMouths));
  ShowOrHide(ClothingSlots.Mouth, mouth ? *mouth : nullptr);
}

// With 5 pairs, index 4 takes the last one, while 7 or -1 draws from 0 to 3. Choose then gets an
// index in range and keeps it.
void Outfit::RandGloves(int index) {
  const auto& gloves = OfGender(&Wardrobe::MaleGloves, &Wardrobe::FemaleGloves);
  // The last pair is worn only with its own shirt.
  if (index < 0 || index >= CountOf(gloves)) index = Random::Range(0, CountOf(gloves) - 1);
  const auto* glove = VariationOf(Choose(gloves, index), skintone);
  if (!glove) return;
  Dress(ClothingSlots.FrontHand, glove->foreward_hand);
  Dress(ClothingSlots.FrontArmLower, glove->lowerarm_forward);
  Dress(ClothingSlots.BackArmLower, glove->lowerarm_back);
  Dress(ClothingSlots.BackHand, glove->back_hand);
}

void Outfit::RandUpperBody(int index) {
  const auto* shirt =
      VariationOf(Choose(OfGender(&Wardrobe::MaleShirts, &Wardrobe::FemaleShirts), index), skintone);
  if (!shirt) return;
  Dress(ClothingSlots.Torso, shirt->torso);
  Dress(ClothingSlots.FrontArmUpper, shirt->arm_forward);
  Dress(ClothingSlots.BackArmUpper, shirt->arm_back);
  // A shirt variation without lower arms replaces the glove's sprites with null, since Dress hands
  // that on.
  Dress(ClothingSlots.BackArmLower, shirt->lower_arm_back);
  Dress(ClothingSlots.FrontArmLower, shirt->lower_arm_forward);
}

void Outfit::RandPants(int index) {
  const auto* pant =
      VariationOf(Choose(OfGender(&Wardrobe::MalePants, &Wardrobe::FemalePants), index), skintone);
  // With nothing to wear, the slots keep the sprites of an earlier draw. The other clothing steps
  // do the same.
  if (!pant) return;
  Dress(ClothingSlots.Hips, pant->hips);
  Dress(ClothingSlots.FrontLeg, pant->leg_forward);
  Dress(ClothingSlots.BackLeg, pant->leg_back);
}

void Outfit::RandShoes(int index) {
  const auto* shoe =
      VariationOf(Choose(OfGender(&Wardrobe::MaleShoes, &Wardrobe::FemaleShoes), index), skintone);
  if (!shoe) return;
  Dress(ClothingSlots.FrontFoot, shoe->foot_forward);
  Dress(ClothingSlots.BackFoot, shoe->foot_back);
}

// The same torso is enough, even under different heads, and two missing torsos count as equal. It
// compares the stored looks, so these must be up to date, which Randomize sees to at its end.
bool Outfit::IsTwinOf(const Outfit& other) const {
  const ClothingSprites& own = ManualAssignment;
  const ClothingSprites& others = other.ManualAssignment;
  return own.Torso == others.Torso || (own.Head == others.Head && own.Hair == others.Hair);
}

void Outfit::Started() {
  // Only a real draw sets the flag. A fixed look on which Randomize was called still gets its
  // sprites here.
  if (_isDrawn) return;
  randomizeOnStart ? Randomize() : SetSlotsFromManualAssignment();
}

void Outfit::Fields(FieldList& f) {
  f("Clothes", Clothes, FieldOption::MayBeAbsent);
  f("randomizeOnStart", randomizeOnStart);
  f("gender", gender);
  f("skintone", skintone);
  f("ManualAssignment", ManualAssignment);
  f("ClothingSlots", ClothingSlots);
}

}  // namespace Tovra
