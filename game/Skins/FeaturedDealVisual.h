#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Math/Color.h"
#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// The frame and the colours that a featured deal wears.
struct FeaturedDealVisual {
  void Fields(Engine::FieldList& f);

  std::string Id;
  const Engine::Sprite* FrameSprite = nullptr;
  Engine::Color FrameColor;
  const Engine::Sprite* BackgroundMaskSprite = nullptr;
  Engine::Color BackgroundMaskColor;
  Engine::Color TitleBackgroundColor;
  Engine::Color ButtonBackgroundColor;
  Engine::Color MiddleSectionBackgroundColor;
  Engine::Color MiddleSectionGradientColor;
  bool NewTag = false;
  bool SpecialOfferTag = false;
};

// Those of a store.
class FeaturedDealVisuals final : public Engine::Component {
 public:
  // Null for a deal without an entry.
  const FeaturedDealVisual* Find(std::string_view dealId) const;

  void Fields(Engine::FieldList& f);

  std::vector<FeaturedDealVisual> Visuals;
};

}  // namespace Tovra
