/*
 * Reads the command line and then plays with or without a window, shows a notification, or calls
 * forward a game that already runs on the same data folder. PlayHeadless and PlayInWindow choose
 * the folder and the platform, and both hand over to Play, which builds the game and runs it to
 * its end. A link or a press is left for the folder before anyone asks whether a game runs there,
 * so that game or the new one can take it up. Failures travel upwards as exceptions.
 */
#include <SDL.h>
#include <sys/stat.h>

#include <csignal>
#include <cstdio>
#include <limits>
#include <optional>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Network/SocketTransport.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Platform/LastAction.h"
#include "engine/Platform/WindowPlatform.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Inbox/OutsideLinks.h"
#include "program/Desktop/DesktopSession.h"
#include "program/Desktop/Message.h"
#include "server/LocalServer.h"
#ifdef DEV_BUILD
#include "tools/panels/DeveloperPanels.h"
#endif

namespace {

using namespace Engine;
using Desktop::DesktopSession;

constexpr const char* Usage = R"(./play [options] [tovra://...]
  --size 1300x600      the size of the screen in pixels
  --safe-area L,B,R,T  pixels to keep clear at the left, bottom, right and top, as for a notch
  --seconds N          quit after that long
  --shot FILE.png      keep a picture of the last frame
  --data FOLDER        keep the saved game there; without it a headless run keeps nothing
  --panels             the developers' build, whose panels the key F1 opens and closes (./play alone knows it)
  --headless           no window, and a clock that runs as fast as it can; needs --seconds
  --notification N --message TEXT   shows it on the desktop, and plays once it has been pressed
A link that somebody has passed on opens in the game that runs, or else in this one. F11 fills the screen.)";

// The order matters: the options are taken out first, in the order of the members below, so that a
// word still left can only be the link. Anything after that is refused.
struct Options {
  explicit Options(Arguments& arguments)
      : Size(arguments.TakeSize("--size")),
        Insets(arguments.TakeEdges("--safe-area")),
        Seconds(arguments.TakeNumber("--seconds")),
        Shot(arguments.TakeText("--shot")),
        Data(arguments.TakeText("--data")),
        IsHeadless(arguments.TakeFlag("--headless")),
        Notification(arguments.TakeNumber("--notification")),
        Message(arguments.TakeText("--message")) {
#ifdef DEV_BUILD
    OpensPanels = arguments.TakeFlag("--panels");
#endif
    if (!arguments.IsEmpty()) Link = arguments.TakeWord("link");
    arguments.ExpectEnd();
    if (IsHeadless && !Seconds)
      throw std::invalid_argument("--headless needs --seconds, or it would never end");
  }

  std::optional<PixelSize> Size;
  std::optional<Edges> Insets;
  std::optional<double> Seconds;
  std::optional<std::string> Shot;
  std::optional<std::filesystem::path> Data;
  bool IsHeadless;
  std::optional<double> Notification;
  std::optional<std::string> Message;
  std::optional<std::string> Link;
  bool OpensPanels = false;
};

// The locals are destroyed from the last to the first, and rely on it. The rescue and the session
// go before the game they use, and the game goes before the server and the transport it was given.
void Play(const Options& options, const std::filesystem::path& data, Platform& platform) {
  platform.SetSafeAreaInsets(options.Insets.value_or(Edges{}));
  SocketTransport transport;
  std::optional<Server::LocalServer> ownServer;
  const Tovra::TutorialGates::FirstLesson lesson;
  // The server of our own is made only if the game calls this function, and lives in the optional
  // outside, so it stays after the call returns.
  Tovra::Game game(platform, data, transport,
                   [&] { return ownServer.emplace(data, Resources::BuiltIn()).Address(); });
#ifdef DEV_BUILD
  Tools::Panels::DeveloperPanels::Attach().SetOpen(options.OpensPanels);
#endif
  std::optional<DesktopSession> session;
  std::optional<LastAction> rescue;
  // A headless run gets neither: it has no window to keep the place of, and no desktop to notify.
  if (auto* window = dynamic_cast<WindowPlatform*>(&platform)) {
    session.emplace(*window, data);
    rescue.emplace([&game] { game.SaveAtOnce(); });
  }
  // Without --seconds the time is endless, and the game runs until something else makes it quit.
  game.RunFor(options.Seconds.value_or(std::numeric_limits<double>::infinity()));
  // Taken before the quitting below, whose frames would otherwise be in the picture.
  if (options.Shot) Files::Write(*options.Shot, game.Capture().ToPng());
  // As a player would, which saves the game.
  platform.RequestQuit();
  while (game.RunFrame()) continue;
}

void PlayHeadless(const Options& options) {
  // Declared out here so that the folder, made only without --data, lasts until Play has returned.
  std::optional<TemporaryFolder> temporary;
  const auto data = options.Data ? *options.Data : temporary.emplace().Path();
  if (options.Link) Tovra::OutsideLinks::Leave(data, *options.Link);
  HeadlessPlatform platform(options.Size.value_or(HeadlessPlatform::DefaultSize));
  Play(options, data, platform);
}

void PlayInWindow(const Options& options) {
  const auto data = options.Data ? *options.Data : DataFolder::OfPlayer("Tovra");
  if (options.Notification) {
    // This process may wait here for as long as the message stands. If it is not pressed, nothing
    // is opened; if it is, the process goes on like an ordinary start.
    if (!Desktop::ShowMessage(options.Message.value_or(""))) return;
    Desktop::DesktopNotificationDriver::LeavePress(data, static_cast<int>(*options.Notification));
  }
  if (options.Link) Tovra::OutsideLinks::Leave(data, *options.Link);
  // Asked before a window is made, so a second start does not flash up one of its own.
  if (Tovra::Game::IsRunningIn(data)) return DesktopSession::SummonWindow(data);
  WindowPlatform platform("Tovra", options.Size);
  // A size given on the command line wins over the place that was kept.
  if (!options.Size) DesktopSession::RestoreWindow(platform, data);
  platform.RestWhenLeftAlone();
  // Whoever closes the terminal or logs out has quit, too, and SDL sees to this one.
  std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
  // Two starts can both pass the check above before either has the folder, and then Play fails in
  // the later one though nothing is broken. Asking again tells this case from a real failure,
  // which is thrown on.
  try {
    Play(options, data, platform);
  } catch (const std::exception&) {
    // A double click on the icon starts two at once, and this is the one that came second.
    if (!Tovra::Game::IsRunningIn(data)) throw;
    DesktopSession::SummonWindow(data);
  }
}

void Run(Arguments& arguments) {
  // Comes before the options are read, so help is given even beside options that would be refused.
  if (arguments.TakeFlag("--help")) {
    std::puts(Usage);
    return;
  }
  const Options options(arguments);
  // Whoever else uses this machine could read the player's secret, and with it open his account.
  umask(0077);
  // The mask above works only on files made after it, so it has to precede both ways of playing. A
  // file asked for with 0666 is then made with 0600. A headless run gets no message box for its
  // failures.
  if (options.IsHeadless) return PlayHeadless(options);
  try {
    PlayInWindow(options);
  } catch (const std::exception& failure) {
    // Whoever has started it from a menu sees no terminal.
    const std::string text = std::string("Tovra can't go on.\n\n") + failure.what();
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Tovra", text.c_str(), nullptr);
    // The box is for the player only; the failure still has to reach RunProgram.
    throw;
  }
}

}  // namespace

int main(int count, char** words) { return RunProgram(count, words, Run); }
