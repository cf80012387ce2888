#include "game/Gameplay/GrowRoom/AmountLabel.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Util/NumberFormat.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<AmountLabel> RegisteredAmountLabel;

void AmountLabel::Created() {
  _label = FindOn<Label>(Object());
  // Setting the longest text once leaves the label the memory for every later one.
  _label->SetText("888.88 aa");
  _label->Bounds();
  Write(_shown);
}

void AmountLabel::Fields(FieldList& f) { f("precision", _precision); }

void AmountLabel::Write(double amount) {
  _shown = amount;
  if (_label) _label->SetText(amount >= 1 ? NumberFormat::LetterSuffix(amount, _precision) : std::string());
}

}  // namespace Tovra
