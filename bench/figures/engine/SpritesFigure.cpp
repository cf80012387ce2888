/*
 * Compares drawing 4,000 moving sprites through the scene and the engine's renderer with a rival
 * that is given the same rectangles and page coordinates. The sprites are cut from a single page
 * and placed by a generator with its default seed, so every run has the same picture. Each side
 * draws the same number of frames in its turn.
 */
#include <random>
#include <stdexcept>
#include <vector>

#include "bench/figures/DrawnStage.h"
#include "bench/figures/Figure.h"
#include "bench/rivals/GeometryRival.h"
#include "bench/rivals/GraphicsContext.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Drawing/View.h"
#include "engine/Graphics/PictureTexture.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Scene/World.h"

namespace Bench {
namespace {

using namespace Engine;

constexpr int SpriteCount = 4000;
constexpr PixelSize Screen{1920, 1080};
constexpr PixelSize PageSize{2048, 2048};
constexpr int Side = 48;
// 2048 / 48 gives 42 sprites across, 1,764 on the page, and leaves a strip of 32 pixels unused.
constexpr int SpritesAcross = PageSize.Width / Side;
// Enough that the one change of context on either side counts for little.
constexpr int FramesPerTurn = 14;

// Sways within the screen, so that no sprite is dropped as unseen.
struct Swayer : Component {
  void Step() override {
    // Turning before moving takes the sprite to x - 1 and then back to x, so it moves in every
    // frame without drifting away.
    Stride = -Stride;
    transform().SetPosition(transform().Position() + Vector2{Stride, 0});
  }

  float Stride = 1;
};

std::vector<Sprite> CutIntoSprites(Texture& page) {
  std::vector<Sprite> sprites;
  for (int index = 0; index < SpritesAcross * SpritesAcross; index++) {
    // Index 100 is column 16 of row 2, with its corner at 768, 96.
    const PixelPoint corner{index % SpritesAcross * Side, index / SpritesAcross * Side};
    sprites.push_back(
        {.Page = &page, .Coordinates = page.Coordinates(corner, {Side, Side}), .Size = {Side, Side}});
  }
  return sprites;
}

double MeasureSprites() {
  DrawnStage stage(Screen);
  PictureTexture page(PageSize, [] { return Picture(PageSize); });
  const std::vector<Sprite> sprites = CutIntoSprites(page);

  std::minstd_rand random;
  SceneObject& floor = World::Current().Root().AddChild("Floor");
  floor.transform().SetPosition(View::Area().Min);
  std::vector<GeometryRival::Tile> tiles;
  for (int index = 0; index < SpriteCount; index++) {
    // The renderer is given the address of this element, so the vector must be complete by now and
    // stay unchanged.
    const Sprite& sprite = sprites[random() % sprites.size()];
    const Vector2 position{static_cast<float>(random() % Screen.Width),
                           static_cast<float>(random() % Screen.Height)};
    SceneObject& object = floor.AddChild("Sprite");
    object.transform().SetPosition(position);
    object.Add<SpriteRenderer>().SetSprite(&sprite);
    object.Add<Swayer>();
    tiles.push_back({Rect::Around(position, sprite.Size), sprite.Coordinates});
  }

  const GraphicsContext ourContext;
  GeometryRival rival(Screen, PageSize, tiles);
  const auto ours = [&] {
    // The rival's turn leaves another context current, so ours is made current again before
    // drawing.
    ourContext.MakeCurrent();
    for (int frame = 0; frame < FramesPerTurn; frame++) stage.RunFrame();
  };
  const double ratio = MedianRatio(ours, [&] {
    for (int frame = 0; frame < FramesPerTurn; frame++) rival.DrawFrame(static_cast<float>(frame));
  });
  // A sprite dropped as unseen, or an extra quad, would make the comparison uneven.
  if (stage.Drawing().Quads().size() != tiles.size())
    throw std::logic_error("the rival drew other quads than we did");
  return ratio;
}

const FigureRegistration Registration({"engine", "sprites", 1.5, MeasureSprites});

}  // namespace
}  // namespace Bench
