/*
 * Recording verbs for the screens over the game: they hide popups, print their stack, read their
 * texts and fill a list of cards, and two more set how many alerts and offers may show. Those that
 * open or hide something run the game for a moment afterwards, so that the next line meets the
 * result. The stack verb also leaves a counter on the popup controller, which lives on between
 * calls.
 */
#include "bench/samples/CardCollection.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Interface/Label.h"
#include "game/Core/GameEvents.h"
#include "game/Core/Presentation.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/UI/Popup/PopupController.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;
using ::Bench::CardCollection;

// Counts the changes of the stack from its making on.
struct StackEvents final : Component {
  void Created() override {
    GameEvents::OnPopupStateChanged.Subscribe(*this, [this] { Count++; });
  }

  int Count = 0;
};

void Hide(Session& session, Arguments& arguments) {
  Screens::Hide(arguments.TakeWord("screen"));
  session.played.game.RunFor(0.2);
}

void PrintStack(Session&, Arguments& arguments) {
  PopupController& controller = *PopupController::Instance();
  std::string names;
  for (const Ref<IPopup>& popup : controller.AllPopups()) {
    // Hidden popups stay out of both the printout and the list that --is is compared with.
    if (!popup->IsVisible()) continue;
    const std::string& name = popup->PopupGameObject().Name();
    std::printf("    %4d %s\n", popup->RootCanvas()->Key().Order, name.c_str());
    // Joined by commas without blanks, in the controller's order: two screens A and B give A,B,
    // which is the form --is needs.
    names += (names.empty() ? "" : ",") + name;
  }
  if (const Ref<IPopup> top = controller.TopMostPopup()) {
    for (const Ref<Canvas>& group : FindAllBelow<Canvas>(Session::Find("HUDController"))) {
      // Canvases of the HUD are normally below the top popup; those whose key sorts above it are
      // reported as lifted.
      if (group->Key() > top->RootCanvas()->Key())
        std::printf("    lifted: %s\n", group->Object().Name().c_str());
    }
  }
  // Reading the count sets it back to 0, so each call tells of the changes since the one before.
  std::printf("    %d events\n", std::exchange(FindOrAdd<StackEvents>(controller.Object()).Count, 0));
  if (arguments.TakeText("--is").value_or(names) != names) throw std::runtime_error("the stack is another");
}

// Each text of the top screen, or below a path, behind the name of its place.
void ReadTexts(Session&, Arguments& arguments) {
  const Ref<IPopup> top = PopupController::Instance()->TopMostPopup();
  // Only the form without a path needs an open screen.
  if (arguments.IsEmpty() && !top) throw std::runtime_error("no screen is open");
  SceneObject& object =
      arguments.IsEmpty() ? top->PopupGameObject() : Session::Find(arguments.TakeWord("path"));
  for (const Ref<Label>& label : FindAllBelow<Label>(object)) {
    if (label->Text().empty()) continue;
    std::printf("    %s/%s: %s\n", label->Object().Parent()->Name().c_str(), label->Object().Name().c_str(),
                std::string(label->Text()).c_str());
  }
}

void OpenCollection(Session& session, Arguments& arguments) {
  // The collection is made once and opened anew by later calls.
  if (!CardCollection::Instance()) CardCollection::Make();
  CardCollection::Instance()->Open(
      {.Number = std::clamp(Session::TakeNumber(arguments, "cards"), 0.0, 1000.0)});
  session.played.game.RunFor(0.5);
}

void PrintCards(Session&, Arguments& arguments) {
  // Needs an earlier collection line, since the instance is used unchecked.
  const int count = CardCollection::Instance()->CardCount();
  std::printf("    %d cards, scrolled to %.2f\n", count,
              CardCollection::Instance()->View().NormalizedPosition().Y);
  if (arguments.TakeNumber("--is").value_or(count) != count)
    throw std::runtime_error("the list has another length");
}

// So that those which came first take no place from the one that a recording is about.
void AllowAlerts(Session&, Arguments& arguments) {
  // Written into the shared settings, so it holds for later lines too. A fraction is cut off: 2.9
  // allows 2.
  GameConfigData::CurrentData()->Settings.Defaults->MaxHUDAlerts =
      static_cast<int>(Session::TakeNumber(arguments, "alerts"));
}

// From the next start on, as for every player.
void AllowOffers(Session&, Arguments&) { Presentation::OpensUnasked = true; }

const Session::Registration RegisteredScreenVerbs[] = {
    {"offers", AllowOffers}, {"alerts", AllowAlerts},        {"hide", Hide},       {"stack", PrintStack},
    {"read", ReadTexts},     {"collection", OpenCollection}, {"cards", PrintCards}};

}  // namespace
}  // namespace Tools::Lab
