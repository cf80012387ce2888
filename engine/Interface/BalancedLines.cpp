/*
 * Narrows a label by bisection to about the least width at which its text stands no higher than at
 * full width, first when it starts and again at each change that the label reports.
 */
#include "engine/Interface/BalancedLines.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Engine {

const ComponentRegistration<BalancedLines> RegisteredBalancedLines;

void BalancedLines::Started() {
  _extraWidth = transform().ExtraSize().X;
  FindOn<Label>(Object())->OnContentChanged.Subscribe(*this, &BalancedLines::Balance);
  Balance();
}

void BalancedLines::Balance() {
  constexpr int Rounds = 7;
  // The width of the layout comes back first, or a longer text would be measured in the room left
  // for the former one.
  transform().SetExtraSize({_extraWidth, transform().ExtraSize().Y});
  const Label& label = *FindOn<Label>(Object());
  const Vector2 room = transform().Size();
  const float height = label.PreferredSize(room.X).Y;
  // It will shrink, and needs all of its width.
  if (height > room.Y) return;
  float narrow = 0;
  float wide = room.X;
  // The wide end has always been found to fit; seven halvings of 640 bring it within 5 of the
  // limit.
  for (int round = 0; round < Rounds; round++) {
    const float tried = (narrow + wide) / 2;
    (label.PreferredSize(tried).Y > height ? narrow : wide) = tried;
  }
  transform().SetWidth(wide);
}

}  // namespace Engine
