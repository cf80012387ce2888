/*
 * Writes an amount to a label only when it differs from the last one written. The setters and
 * Follow merely store a target; the late step, or SetTargetValueNoAnimation at once, has Write
 * compare and show it.
 */
#include "game/UI/Components/Text/SpinValueLabel.h"

#include "engine/Interface/Label.h"
#include "engine/Records/FieldList.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneTypes.h"
#include "engine/Scene/Search.h"
#include "game/Util/EngineExtensions.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<SpinValueLabel> RegisteredSpinValueLabel;

void SpinValueLabel::SetTargetValueNoAnimation(double value) {
  _targetValue = value;
  Write();
}

void SpinValueLabel::LateStep() {
  // Follow is asked only while there is a game state. Getting none keeps the last target.
  if (const std::optional<double> value = gameState() ? Follow() : std::nullopt) _targetValue = value;
  Write();
}

void SpinValueLabel::Fields(FieldList& f) {
  f("precision", Precision);
  f("beginRoundingAtValue", BeginRoundingAtValue);
}

std::string SpinValueLabel::DisplayValue(double value) const {
  std::string text = EngineExtensions::Readable(value, Precision, true, BeginRoundingAtValue);
  // A blank without a suffix would push a centred number aside.
  if (text.ends_with(' ')) text.pop_back();
  return text;
}

void SpinValueLabel::Write() {
  // Both start empty, so the layout's text stays until a first amount comes, and past this line
  // the target holds a value.
  if (_displayValue == _targetValue) return;
  _displayValue = _targetValue;
  if (!_label) _label = FindOn<Label>(Object());
  if (_label) _label->SetText(DisplayValue(*_targetValue));
}

}  // namespace Tovra
