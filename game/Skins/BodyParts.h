/*
 * Gives the parts of a figure one shared shape, whatever is stored for each, and one function that
 * walks them in a fixed order. Fields uses that walk to bind the parts by name, and code that
 * works on several records side by side can use it too.
 */
#pragma once

#include "engine/Core/Ref.h"
#include "engine/Forward.h"

namespace Tovra {

// One thing for each of the 17 parts of a figure.
template <class T>
struct BodyParts {
  void Fields(Engine::FieldList& f);

  // The braces make a part that is a plain pointer start as null.
  T Head{};
  T Eyes{};
  T Nose{};
  T Mouth{};
  T Hair{};
  T Torso{};
  T Hips{};
  T BackArmUpper{};
  T BackArmLower{};
  T BackHand{};
  T FrontArmUpper{};
  T FrontArmLower{};
  T FrontHand{};
  T FrontLeg{};
  T FrontFoot{};
  T BackLeg{};
  T BackFoot{};
};

using ClothingSprites = BodyParts<const Engine::Sprite*>;
using OutfitParts = BodyParts<Engine::Ref<Engine::SpriteRenderer>>;

// Calls the visitor once a part, with its name and with that part of each record.
template <class Visitor, class... Records>
void ForEachBodyPart(Visitor visit, Records&... records) {
  // With records a and b this becomes visit("Head", a.Head, b.Head). A part added to the struct
  // needs its line here as well, or Fields and other users of the walk pass over it.
  visit("Head", records.Head...);
  visit("Eyes", records.Eyes...);
  visit("Nose", records.Nose...);
  visit("Mouth", records.Mouth...);
  visit("Hair", records.Hair...);
  visit("Torso", records.Torso...);
  visit("Hips", records.Hips...);
  visit("BackArmUpper", records.BackArmUpper...);
  visit("BackArmLower", records.BackArmLower...);
  visit("BackHand", records.BackHand...);
  visit("FrontArmUpper", records.FrontArmUpper...);
  visit("FrontArmLower", records.FrontArmLower...);
  visit("FrontHand", records.FrontHand...);
  visit("FrontLeg", records.FrontLeg...);
  visit("FrontFoot", records.FrontFoot...);
  visit("BackLeg", records.BackLeg...);
  visit("BackFoot", records.BackFoot...);
}

// Stands below ForEachBodyPart, which it calls, and in the header, because it is a template.
template <class T>
void BodyParts<T>::Fields(Engine::FieldList& f) {
  ForEachBodyPart([&](const char* name, auto& part) { f(name, part); }, *this);
}

}  // namespace Tovra
