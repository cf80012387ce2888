/*
 * Registers the wardrobe as a component and binds its data level by level: the wardrobe lists its
 * items, an item its name and variations, and a variation its sprites. The bound names equal the
 * member names, uneven spellings included, so a member can be renamed freely as long as its string
 * stays as the stored data has it.
 */
#include "game/Skins/ClothingSettings.h"

#include "engine/Scene/Registration.h"

namespace Tovra {

using namespace Engine;

// Nothing refers to this object by name; its construction at program start does the work.
const ComponentRegistration<ClothingSettings> RegisteredClothingSettings;

void ClothingSettings::HeadVariation::Fields(FieldList& f) { f("head", head); }

void ClothingSettings::Head::Fields(FieldList& f) {
  f("HeadName", HeadName);
  f("skintone_variations", skintone_variations);
}

void ClothingSettings::ShirtVariation::Fields(FieldList& f) {
  f("torso", torso);
  f("arm_forward", arm_forward);
  f("arm_back", arm_back);
  // The lower arms are spelled "lower_arm_back" here but "lowerarm_back" for gloves, so the
  // strings cannot be copied from one to the other.
  f("lower_arm_back", lower_arm_back);
  f("lower_arm_forward", lower_arm_forward);
}

void ClothingSettings::Shirt::Fields(FieldList& f) {
  f("ShirtName", ShirtName);
  f("skintone_variations", skintone_variations);
}

void ClothingSettings::GloveVariation::Fields(FieldList& f) {
  f("lowerarm_forward", lowerarm_forward);
  // The spelling is part of the data's format.
  f("foreward_hand", foreward_hand);
  f("lowerarm_back", lowerarm_back);
  f("back_hand", back_hand);
}

void ClothingSettings::Glove::Fields(FieldList& f) {
  f("GloveName", GloveName);
  f("skintone_variations", skintone_variations);
}

void ClothingSettings::PantVariation::Fields(FieldList& f) {
  f("hips", hips);
  f("leg_forward", leg_forward);
  f("leg_back", leg_back);
}

void ClothingSettings::Pant::Fields(FieldList& f) {
  f("PantName", PantName);
  f("skintone_variations", skintone_variations);
}

void ClothingSettings::ShoeVariation::Fields(FieldList& f) {
  f("foot_forward", foot_forward);
  f("foot_back", foot_back);
}

void ClothingSettings::Shoe::Fields(FieldList& f) {
  f("ShoeName", ShoeName);
  f("skintone_variations", skintone_variations);
}

// Hair differs from the other items: its variations are plain lists of sprites, and the skins it
// suits are listed apart from them.
void ClothingSettings::HairColor::Fields(FieldList& f) {
  f("HairColorName", HairColorName);
  f("Skins", Skins);
  f("style_variations", style_variations);
  f("eyebrow_variations", eyebrow_variations);
}

// Male and female lists are told apart by the prefix alone and hold the same kinds of items.
void ClothingSettings::Fields(FieldList& f) {
  f("MaleHeads", MaleHeads);
  f("MaleHair", MaleHair);
  f("MaleMouths", MaleMouths);
  f("MaleNoses", MaleNoses);
  f("MaleShirts", MaleShirts);
  f("MaleGloves", MaleGloves);
  f("MalePants", MalePants);
  f("MaleShoes", MaleShoes);
  f("FemaleHeads", FemaleHeads);
  f("FemaleHair", FemaleHair);
  f("FemaleMouths", FemaleMouths);
  f("FemaleNoses", FemaleNoses);
  f("FemaleShirts", FemaleShirts);
  f("FemaleGloves", FemaleGloves);
  f("FemalePants", FemalePants);
  f("FemaleShoes", FemaleShoes);
}

}  // namespace Tovra
