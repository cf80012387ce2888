#pragma once

#include "engine/Drawing/Sorting.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Scene/Component.h"

namespace Engine {

// A component that is seen. Sprites, images, labels and particles all share one order.
class Drawable : public Component {
 public:
  Color color() const { return _color; }
  void SetColor(Color color) {
    _color = color;
    _paintIsStale = true;
  }
  float Alpha() const { return _color.A; }
  void SetAlpha(float alpha) { SetColor({_color.R, _color.G, _color.B, alpha}); }
  bool IsGreyscale() const { return _isGreyscale; }
  void SetGreyscale(bool isGreyscale) {
    _isGreyscale = isGreyscale;
    _paintIsStale = true;
  }

  Sorting& sorting() { return _sorting; }
  const Sorting& sorting() const { return _sorting; }
  SortKey Key() const { return _sorting.Over(Sorting::InheritedAt(Object())); }
  // Whether the masks above apply to it.
  bool IsMaskable() const { return _isMaskable; }

  // The rectangle that it takes up, around its object's pivot.
  virtual Rect Bounds() const;
  Rect WorldBounds() const;
  // Whether a touch at that point around its object's pivot meets it.
  virtual bool Contains(Vector2 point) const { return Bounds().Contains(point); }
  // The list is set to its object's plane. It changes nothing in the tree.
  virtual void Draw(DrawList& list) = 0;

  void Fields(FieldList& f);

  // Whether touches meet it at all.
  bool TakesTouches = false;
  // Kept up by a class whose objects often wait without anything to draw, to spare them their turn.
  bool IsBlank = false;

 protected:
  Paint paint() {
    if (_paintIsStale) MakePaint();
    return _paint;
  }

 private:
  void MakePaint();

  bool _paintIsStale = true;
  bool _isGreyscale = false;
  bool _isMaskable = true;
  Paint _paint;
  Color _color;
  float _additive = 0;
  Sorting _sorting;
};

}  // namespace Engine
