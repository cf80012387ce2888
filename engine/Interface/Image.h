#pragma once

#include "engine/Core/Event.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Records/Ptr.h"

namespace Engine {

// A rim around the shape of a sprite. The copies of an image share theirs.
struct ImageOutline {
  void Fields(FieldList& f);

  Color color{0, 0, 0};
  float Width = 0;
};

// A sprite over the rectangle of its object, sliced if it has a border. One that was given no size takes that
// of its sprite when it is created.
class Image : public Drawable {
 public:
  Image() { TakesTouches = true; }

  // Without one it draws nothing but still takes touches.
  const Sprite* sprite() const { return _sprite; }
  void SetSprite(const Sprite* sprite) {
    if (std::exchange(_sprite, sprite) != sprite) OnContentChanged.Raise();
  }
  float FillAmount() const { return _fillAmount; }
  // Kept within 0 and 1.
  void SetFillAmount(float amount) { _fillAmount = amount > 0 ? std::min(amount, 1.0f) : 0; }
  void SetNativeSize();
  // For the state of a control: drawn in place of its sprite, unless none, and multiplied into its colour.
  // Copies take over neither.
  void SetLook(const Sprite* sprite, Color tint) {
    _lookSprite = sprite;
    _lookTint = tint;
  }
  const Sprite* ShownSprite() const { return _lookSprite ? _lookSprite : _sprite; }

  void Created() override;
  Rect Bounds() const override;
  bool Contains(Vector2 point) const override;
  void Draw(DrawList& list) override;
  void Fields(FieldList& f);

  // Without one it fills by growing from the left, and so keeps both its ends.
  std::optional<FillMethod> Fill;
  bool KeepsAspect = false;
  // Keeps its aspect by reaching beyond its rectangle, away from the pivot.
  bool Covers = false;
  bool IsTiled = false;
  // In tiles.
  Vector2 TileOffset;
  // Touches pass where the sprite is transparent.
  bool HitsByAlpha = false;
  // How far beyond its rectangle a touch still meets it: a small button needs room for a thumb.
  float TouchMargin = 0;
  Ptr<ImageOutline> Outline;
  // Raised when it is given another sprite.
  Event<> OnContentChanged;

 private:
  Paint ShownPaint();
  void DrawOutline(DrawList& list, const Rect& area) const;
  void DrawOver(DrawList& list, Rect area, Paint paint) const;

  const Sprite* _sprite = nullptr;
  float _fillAmount = 1;
  const Sprite* _lookSprite = nullptr;
  Color _lookTint;
};

}  // namespace Engine
