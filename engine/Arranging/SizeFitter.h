#pragma once

#include <optional>

#include "engine/Arranging/Arranger.h"

namespace Engine {

// Sizes its object to the content of its group, or else to its label's text, or else to its image's sprite.
// The group of which the object is a member has the last word.
class SizeFitter final : public Arranger {
 public:
  SizeFitter() = default;
  SizeFitter(bool fitsWidth, bool fitsHeight) : _fitsWidth(fitsWidth), _fitsHeight(fitsHeight) {}

  bool Fits(Axis axis) const { return axis == Axis::Horizontal ? _fitsWidth : _fitsHeight; }
  const Edges& Padding() const { return _padding; }
  // With the padding and within the limits. The height is that at the width which the object has.
  float PreferredSize(Axis axis);
  // Whether it can do with less than that, as a wrapping text can with less width.
  bool CanYield(Axis axis) const;

  void Fields(FieldList& f);

 private:
  void Arrange(Axis axis) override;
  void Forget(Axis axis) override { Measured(axis).reset(); }
  std::optional<float>& Measured(Axis axis) { return axis == Axis::Horizontal ? _width : _height; }
  float MeasureContent(Axis axis);
  template <class Source>
  void Watch(Ref<Source>& watched);

  bool _fitsWidth = false;
  bool _fitsHeight = false;
  Edges _padding;
  Vector2 _minimum;
  // 0 is none.
  Vector2 _maximum;
  std::optional<float> _width;
  std::optional<float> _height;
  Ref<Label> _label;
  Ref<Image> _image;
};

}  // namespace Engine
