/*
 * Lists the fields of a deal's visual and of the component that holds them, and finds the visual
 * for a deal by its id.
 */
#include "game/Skins/FeaturedDealVisual.h"

#include <algorithm>

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FeaturedDealVisuals> RegisteredFeaturedDealVisuals;

}  // namespace

void FeaturedDealVisual::Fields(Engine::FieldList& f) {
  f("Id", Id);
  f("FrameSprite", FrameSprite);
  f("FrameColor", FrameColor);
  f("BackgroundMaskSprite", BackgroundMaskSprite);
  f("BackgroundMaskColor", BackgroundMaskColor);
  f("TitleBackgroundColor", TitleBackgroundColor);
  f("ButtonBackgroundColor", ButtonBackgroundColor);
  f("MiddleSectionBackgroundColor", MiddleSectionBackgroundColor);
  f("MiddleSectionGradientColor", MiddleSectionGradientColor);
  f("NewTag", NewTag);
  f("SpecialOfferTag", SpecialOfferTag);
}

void FeaturedDealVisuals::Fields(Engine::FieldList& f) { f("Visuals", Visuals); }

const FeaturedDealVisual* FeaturedDealVisuals::Find(std::string_view dealId) const {
  // The comparison is exact, case included, and stops at the first equal Id, so a later duplicate
  // is not returned. The pointer aims into Visuals and must not be kept across a change to that
  // vector.
  const auto visual = std::ranges::find(Visuals, dealId, &FeaturedDealVisual::Id);
  return visual == Visuals.end() ? nullptr : &*visual;
}

}  // namespace Tovra
