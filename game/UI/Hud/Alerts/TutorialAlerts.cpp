#include "game/UI/Hud/Alerts/HUDAlertKind.h"

// Each does nothing but to begin a lesson.
namespace Tovra {
namespace {

using Language::Text;

const HUDAlertRegistration TutorialAlerts{{.Type = "BoostTutorialReady",
                                           .Id = "boostTut",
                                           .Name = Text{"alert-boosts", "Boosts"},
                                           .Lesson = "BoostTutorialManager"},
                                          {.Type = "SocialTutorialReady",
                                           .Id = "socialTut",
                                           .Name = Text{"alert-friends", "Friends"},
                                           .IsGlobal = true,
                                           .Lesson = "SocialTutorialManager"},
                                          {.Type = "BottleneckTutorialReady",
                                           .Id = "bottleneckTut",
                                           .Name = Text{"alert-bottleneck", "Slow room"},
                                           .Lesson = "BottleneckTutorialManager"},
                                          {.Type = "GoalTutorialReady",
                                           .Id = "goalTut",
                                           .Name = Text{"alert-goals", "Goals"},
                                           .Lesson = "GoalsTutorialManager"}};

}  // namespace
}  // namespace Tovra
