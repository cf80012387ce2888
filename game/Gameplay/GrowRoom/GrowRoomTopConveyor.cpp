/*
 * Carries loads to the bin in two stages. SpawnBud only queues a toss; Step counts its delay down,
 * and Land then puts the load into a near crate or a new one from the pool. After the landings
 * Step moves the crates and puts back those that are done. A load's value sits in a toss first and
 * in a crate later, so RemoveBuds has to empty both.
 */
#include "game/Gameplay/GrowRoom/GrowRoomTopConveyor.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/BinDelivery.h"
#include "game/Gameplay/GrowRoom/ConveyorAnimator.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/TopConveyorBud.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Skins/LocationSkin.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<GrowRoomTopConveyor> RegisteredGrowRoomTopConveyor;

namespace {

// The machine at the belt's start stands beyond its rectangle.
constexpr float StartMachineWidth = 96;
constexpr std::size_t SpareCrates = 8;
constexpr std::size_t UsualMostTosses = 64;

// Both points are in the belt's own space. Without a scene or a processing room the route is a
// default one.
TopConveyorBud::Route RouteFrom(const Transform& belt) {
  const auto scene = GameScene::Instance();
  if (!scene || !scene->ProcessingRoom) return {};
  const ProcessingRoomController& room = *scene->ProcessingRoom;
  return {belt.ToLocal(room.TopConveyorBudTarget->transform().WorldPosition()).X,
          belt.ToLocal(room.TopConveyorBudBinTarget->transform().WorldPosition())};
}

}  // namespace

void GrowRoomTopConveyor::SpawnBud(const Sprite* sprite, double value, Vector2 position,
                                   const PlotGroupComponent& row, float delay) {
  // Location and super size are fixed here, so a change in the row's boosts during the delay does
  // not alter this load.
  _tosses.push_back({row.locationState(), sprite, value, BudRoot->transform().ToLocal(position).X, delay,
                     row.Boosts().HasSuperBuds});
}

void GrowRoomTopConveyor::RemoveBuds() {
  // The toss's value is 0 before Credit runs, so it cannot be counted twice.
  for (Toss& toss : _tosses) BinDelivery::Credit(*toss.Location, toss.Bud, std::exchange(toss.Value, 0));
  _tosses.clear();
  _loads.PutBackIf([](TopConveyorBud& load) {
    load.Remove();
    return true;
  });
}

void GrowRoomTopConveyor::Resize(float width) {
  // The width counts from the room's left end, so the belt's own start is taken off. The floor of
  // 0 matters below, where a negative length must not become an unsigned count.
  const float length = std::max(width - transform().Position().X - StartMachineWidth, 0.0f);
  transform().SetWidth(length);
  // A belt of 2200 gives 2200 / 110 + 8 = 28 crates.
  _loads.GrowTo(static_cast<std::size_t>(length / CrateSpacing) + SpareCrates, *_loadPreset, *BudRoot);
  _tosses.reserve(UsualMostTosses);
}

void GrowRoomTopConveyor::ApplySkin(const LocationSkin& skin) {
  SpriteRenderer& line = *conveyorAnimator->ConveyorLine;
  // Taken before the first SetSprite, so that a skin lacking a part falls back to the plain one
  // and not to the previous skin's.
  if (!_plainSkin) {
    _plainSkin = MakePtr<ConveyorSkinSO>();
    _plainSkin->ConveyorBase = _base->sprite();
    _plainSkin->ConveyorEnd = _end->sprite();
    _plainSkin->ConveyorLine = line.sprite();
  }
  const auto choose = [&](const Sprite* ConveyorSkinSO::*part) {
    return skin.ConveyorSkin && (*skin.ConveyorSkin).*part ? (*skin.ConveyorSkin).*part : (*_plainSkin).*part;
  };
  _base->SetSprite(choose(&ConveyorSkinSO::ConveyorBase));
  _end->SetSprite(choose(&ConveyorSkinSO::ConveyorEnd));
  line.SetSprite(choose(&ConveyorSkinSO::ConveyorLine));
}

void GrowRoomTopConveyor::Step() {
  const float seconds = Clock::Current().SmoothFrameSeconds();
  for (Toss& toss : _tosses) {
    if ((toss.Delay -= seconds) <= 0) Land(toss);
  }
  // The same test as for landing, so a toss lands exactly once.
  std::erase_if(_tosses, [](const Toss& toss) { return toss.Delay <= 0; });

  const TopConveyorBud::Route route = RouteFrom(BudRoot->transform());
  _loads.PutBackIf([&](TopConveyorBud& load) {
    if (!load.Move(conveyorAnimator->Speed, route)) return false;
    load.Remove();
    return true;
  });
}

void GrowRoomTopConveyor::Fields(FieldList& f) {
  f("conveyorAnimator", conveyorAnimator);
  f("budRoot", BudRoot);
  f("loadPreset", _loadPreset);
  f("base", _base);
  f("end", _end);
}

void GrowRoomTopConveyor::Land(const Toss& toss) {
  Ref<TopConveyorBud> crate;
  const float size = toss.IsSuper ? TopConveyorBud::SuperSize : 1;
  // The spacing that two crates of super size need.
  float nearest = CrateSpacing * TopConveyorBud::SuperSize;
  for (const Ref<TopConveyorBud>& load : Loads()) {
    const float distance = std::abs(load->XOnBelt(conveyorAnimator->Speed) - toss.X);
    const float spacing = CrateSpacing * (load->Size() + size) / 2;
    // Two plain crates need 110 * (1 + 1) / 2 = 110. With crates at distances 80 and 30 the second
    // wins, because nearest has shrunk to 80 by then.
    if (distance >= std::min(nearest, spacing) || load->HasReachedEndOfConveyor()) continue;
    crate = load;
    nearest = distance;
  }
  if (!crate) {
    crate = _loads.Take(*_loadPreset, *BudRoot);
    crate->Initialize(toss.Location, toss.X);
  }
  crate->Add(toss.Bud, toss.Value, toss.IsSuper);
}

}  // namespace Tovra
