/*
 * Checks that a change of language reaches the labels in view. The fixture saves a label table
 * whose German texts are the English ones behind a mark, and then selects German. A test furnishes
 * a place, makes sure that marked texts are in view, and selects French; a text that still bears
 * the mark was not written anew.
 */
#include <gmock/gmock.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Drawing/View.h"
#include "engine/Interface/Label.h"
#include "engine/Records/Json.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Managers/Documents/LabelDataLoadManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocalizationLabelsSetting.h"
#include "game/Setting/ResourceDataManager.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using namespace Engine;

// Tells every text in German from all others.
constexpr std::string_view Mark = "§";

struct LanguageChangeTest : testing::Test {
  LanguageChangeTest() {
    LocalizationLabelsSetting file;
    Json::Read(ResourceDataManager::LoadText("Config/Labels"), file);
    // Only the German column is changed, so French texts come through without the mark.
    for (const auto& row : file.Labels) row->Body_De = std::string(Mark) + row->Body_En;
    LabelDataLoadManager::SaveLabels(Json::Write(file), "");
    Language::SetSelectedLanguage("German");
  }

  static std::vector<std::string> GermanTexts() {
    std::vector<std::string> texts;
    for (const Ref<Label>& label : FindAllBelow<Label>(World::Current().Root())) {
      // Labels outside the view do not count, as the paths returned are those of texts on view
      // that are still German.
      const bool isInView = !label->transform().WorldBounds().Intersection(View::Area()).IsEmpty();
      if (isInView && label->Text().find(Mark) != std::string::npos) texts.push_back(label->Object().Path());
    }
    return texts;
  }

  void ExpectAllToChange() {
    played.game.RunFor(1);
    // Without marked texts at the start, the empty list after the change would prove nothing.
    EXPECT_THAT(GermanTexts(), testing::SizeIs(testing::Gt(5)));
    Language::SetSelectedLanguage("French");
    played.game.RunFor(0.5);
    EXPECT_THAT(GermanTexts(), testing::IsEmpty());
  }

  Bench::PlayedGame played;
};

TEST_F(LanguageChangeTest, ReachesAllThatIsReadAtHome) {
  Furnish(played, {.Rooms = 2, .Level = 60});
  ExpectAllToChange();
}

TEST_F(LanguageChangeTest, ReachesAllThatIsReadAtAnEventAndOnAnOpenScreen) {
  Bench::JoinEvent("eventFair").SkipAllEventTutorials();
  Furnish(played, {.LocationId = "eventFair", .Rooms = 1, .Level = 30});
  Screens::Show("PopupSettings");
  ExpectAllToChange();
}

}  // namespace
}  // namespace Tovra
