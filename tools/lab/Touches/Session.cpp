/*
 * Plays a recording line by line against the real game. Verbs from the other files enter
 * themselves into one map while the program starts; a line is split into words, the first picks
 * the verb and the rest become its arguments. After each line the game's error log is read, and a
 * failure of either kind leaves a picture and is thrown on with the line's number. The helpers
 * that find objects and take numbers or points from the arguments serve the verbs.
 */
#include "tools/lab/Touches/Session.h"

#include <iomanip>
#include <map>
#include <sstream>

#include "engine/Application/Application.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Drawing/View.h"
#include "engine/Graphics/Picture.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Scene/Search.h"
#include "engine/Storage/Files.h"
#include "game/Gameplay/GameScene.h"

namespace Tools::Lab {
namespace {

using namespace Engine;

std::map<std::string, Session::Verb>& Verbs() {
  // A local static is built at its first use. The registrations are constants in several files,
  // whose order of construction is not fixed, and so the map is there for whichever comes first.
  static std::map<std::string, Session::Verb> verbs;
  return verbs;
}

Vector2 MiddleOf(const SceneObject& object) {
  // The collider comes first, as it is what a touch meets; its middle can differ from that of the
  // drawn bounds.
  const Ref<BoxCollider> box = FindOn<BoxCollider>(object);
  return box ? box->WorldBounds().Center() : object.transform().WorldBounds().Center();
}

}  // namespace

// A name that is already there keeps its first verb, as emplace does not overwrite.
Session::Registration::Registration(std::string name, Verb verb) { Verbs().emplace(std::move(name), verb); }

Session::Session(PixelSize screen, std::filesystem::path pictureFolder)
    : played(screen), _pictureFolder(std::move(pictureFolder)) {
  // Two fingers, numbered 0 and 1, are enough for gestures such as a pinch.
  for (const int number : {0, 1}) Fingers.emplace_back(played.platform, Application::Current(), number);
}

SceneObject& Session::Find(std::string_view path) {
  const Ref<SceneObject> found = TryFind(path);
  if (!found) throw std::runtime_error("nothing shows at " + std::string(path));
  return *found;
}

Ref<SceneObject> Session::TryFind(std::string_view path) { return FindByPath(World::Current().Root(), path); }

double Session::TakeNumber(Arguments& arguments, std::string_view meaning) {
  const std::string word = arguments.TakeWord(meaning);
  const auto number = ParseNumber<double>(word);
  if (!number) throw std::invalid_argument(word + " is no number");
  return *number;
}

Vector2 Session::TakePoint(Arguments& arguments) {
  const std::string word = arguments.TakeWord("place");
  // A first word that reads as a number is never tried as a path. The words 120 -40 mean a point
  // offset by these from the middle.
  if (const auto x = ParseNumber<float>(word)) {
    return View::Center() + Vector2{*x, static_cast<float>(TakeNumber(arguments, "height"))};
  }
  constexpr float HudWidth = 200;
  const Ref<SceneObject> object = Find(word);
  // The strips of 200 at the left and right count as out of sight, because the HUD may cover them.
  const bool isSeen = View::Area().Inset({HudWidth, 0, HudWidth, 0}).Contains(MiddleOf(*object));
  // Only what belongs to the game scene can be brought in by moving the view; anything else is
  // taken where it stands.
  if (!isSeen && object->IsWithin(Tovra::GameScene::Instance()->Object())) {
    played.LookAt(MiddleOf(*object).X);
    played.game.RunFor(0.1);
  }
  // Looked up again, since moving the view changes where the object is.
  return MiddleOf(Find(word));
}

void Session::Play(const std::string& recording) {
  std::istringstream lines(recording);
  int number = 1;
  // Empty lines are skipped but still counted, so the number in a failure fits the text.
  for (std::string line; std::getline(lines, line); number++) {
    if (line.empty()) continue;
    std::printf("%s\n", line.c_str());
    try {
      // Comment lines are not played, but the log is still read after them.
      if (!line.starts_with('#')) PlayLine(line);
      ExpectNoErrors();
    } catch (const std::exception& failure) {
      Shoot("failure");
      throw std::runtime_error("line " + std::to_string(number) + ": " + failure.what());
    }
  }
}

void Session::ExpectNoErrors(const ::Bench::PlayedGame& played) {
  const std::filesystem::path errors = played.Folder.Path() / "Errors.txt";
  if (!exists(errors) || is_empty(errors)) return;
  // Whoever is killed on his way out of the tutorial arrives with the next start, which tells of it.
  constexpr std::string_view Arrival = "Location ID was Tutorial but PrestigeCount > 0";
  // A town's pictures may have been on their way when the connection went.
  constexpr std::string_view LostPictures = "Result was null when pre-downloading location bundle";
  std::istringstream text(Files::Read(errors));
  for (std::string line; std::getline(text, line);) {
    // A line is passed over if it holds either of the two known texts; the first other one is
    // thrown.
    if (line.find(Arrival) == line.npos && line.find(LostPictures) == line.npos)
      throw std::runtime_error("the game has reported an error: " + line);
  }
}

void Session::Shoot(const std::string& name) {
  if (_pictureFolder.empty()) return;
  create_directories(_pictureFolder);
  // Counts pictures drawn by this session and pads to two digits, so files sort in order: the
  // third one, after a failure, is 03-failure.png.
  const std::string number = std::to_string(++_pictureCount);
  Files::Write(Files::Inside(_pictureFolder, (number.size() < 2 ? "0" : "") + number + '-' + name + ".png"),
               played.game.Capture().ToPng());
}

void Session::PlayLine(const std::string& line) {
  std::istringstream text(line);
  std::vector<std::string> words;
  // Quoted words may contain blanks, which lets a path or name with blanks be one argument.
  for (std::string word; text >> std::quoted(word);) words.push_back(word);
  if (words.empty()) return;
  const auto verb = Verbs().find(words.front());
  if (verb == Verbs().end()) throw std::invalid_argument("there is no verb " + words.front());
  Arguments arguments({words.begin() + 1, words.end()});
  verb->second(*this, arguments);
  // Asked only after the verb has run, because each verb decides for itself what it takes.
  arguments.ExpectEnd();
}

}  // namespace Tools::Lab
