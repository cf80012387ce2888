#include "engine/Application/Application.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"
#include "tools/lab/SampleRewards.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using enum PopupRewards::Moment;

// Goes on to that card, or to the end.
void Reveal(const RewardsSource& source, PopupRewards::Moment moment, int cards = 1) {
  RewardManager::GiveRewards(source);
  PopupRewards& reveal = *PopupRewards::Instance();
  for (int shown = 0; reveal.CurrentMoment() != moment || ++shown < cards;) {
    if (reveal.CurrentMoment() == CardRests) reveal.Tapped();
    Engine::Application::Current().RunFor(0.05);
  }
  Engine::Application::Current().RunFor(1.2);
}

const ScreenSampleRegistration RewardSamples[] = {
    {"PopupRewards crate",
     [](bool isLong) { Reveal(SampleCrate(isLong ? "crate2" : "crate1", false), CrateWaits); }},
    {"PopupRewards card",
     [](bool isLong) { Reveal(SampleCrate("crate3", true), CardRests, isLong ? 4 : 1); }},
    {"PopupRewards cards",
     [](bool isLong) { Reveal(SampleCrate("crate6", true), CardRests, isLong ? 3 : 5); }},
    {"PopupRewards summary",
     [](bool isLong) { Reveal(SampleRewards(isLong ? 36 : 4), Summary); }},
};

}  // namespace
}  // namespace Tools::Lab
