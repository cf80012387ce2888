/*
 * Measures an object's content and sets its width or height to match. PreferredSize keeps each
 * axis's result until Forget drops it, and Watch invalidates the fitter when the label or image
 * changes.
 */
#include "engine/Arranging/SizeFitter.h"

#include <cmath>

#include "engine/Arranging/LayoutGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<SizeFitter> RegisteredSizeFitter;

float SizeFitter::PreferredSize(Axis axis) {
  if (!Measured(axis)) {
    float size = MeasureContent(axis) + Along(axis, _padding);
    // The minimum is applied last and wins: content 180 with padding 20 makes 200, a maximum of
    // 150 cuts it to 150, and a minimum of 160 raises it to 160.
    if (Along(axis, _maximum) > 0) size = std::min(size, Along(axis, _maximum));
    Measured(axis) = std::max(size, Along(axis, _minimum));
  }
  return *Measured(axis);
}

// The label is found while measuring, so before that the answer is false.
bool SizeFitter::CanYield(Axis axis) const {
  return axis == Axis::Horizontal && _fitsWidth && _label &&
         (_label->Style().Wraps || _label->Style().ShrinksToFit);
}

void SizeFitter::Fields(FieldList& f) {
  f("width", _fitsWidth);
  f("height", _fitsHeight);
  f("padding", _padding);
  f("minimum", _minimum);
  f("maximum", _maximum);
}

void SizeFitter::Arrange(Axis axis) {
  if (!Fits(axis) || LayoutGroup::Around(Object())) return;
  const float size = PreferredSize(axis);
  axis == Axis::Horizontal ? transform().SetWidth(size) : transform().SetHeight(size);
}

template <class Source>
void SizeFitter::Watch(Ref<Source>& watched) {
  if (watched) return;
  watched = FindOn<Source>(Object());
  if (watched) watched->OnContentChanged.Subscribe(*this, &Arranger::Invalidate);
}

float SizeFitter::MeasureContent(Axis axis) {
  if (const Ref<LayoutGroup> group = FindRunning<LayoutGroup>(Object())) return group->ContentSize(axis);
  Watch(_label);
  if (_label) {
    // The height depends on the current width, so the width has to be set before the height is
    // measured.
    const float wrapWidth = axis == Axis::Horizontal ? 0 : transform().Size().X;
    // Rounded up, so that no rounding of the rectangle makes the text wrap or shrink.
    return std::ceil(Along(axis, _label->PreferredSize(wrapWidth)));
  }
  Watch(_image);
  return _image && _image->sprite() ? Along(axis, _image->sprite()->Size) : 0;
}

}  // namespace Engine
