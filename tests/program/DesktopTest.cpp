/*
 * Runs the desktop notification code against a private D-Bus daemon. FakeDesktop owns the names of
 * the notification service and of systemd there, answers each method call that reaches it and
 * notes it as text. A test first sets how the fake shall answer, then uses ShowMessage or a
 * driver, and last takes the noted calls and compares them in order. The driver's presses go
 * through a temporary folder instead of the bus.
 */
#include <gio/gio.h>

#include <mutex>

#include "engine/Core/Owned.h"
#include "engine/Storage/TemporaryFolder.h"
#include "program/Desktop/DesktopNotificationDriver.h"
#include "program/Desktop/Message.h"
#include "program/Desktop/SessionBus.h"
#include "tests/support/StageTest.h"

namespace Desktop {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

// A bus of its own, on which somebody answers for the desktop and for the system, and notes all that he
// hears.
class FakeDesktop {
 public:
  // The bus must be up before anybody connects, and both names must be taken and the filter
  // installed before the player's connection opens, so that no call of his finds nobody there.
  FakeDesktop() {
    g_test_dbus_up(_bus.get());
    // With an address in hand GDBus assumes nothing about the other end: the first flag makes this
    // side the client in the handshake, the second makes it greet the bus and get a name of its
    // own.
    constexpr auto Flags = static_cast<GDBusConnectionFlags>(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT |
                                                             G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION);
    _connection.reset(g_dbus_connection_new_for_address_sync(g_test_dbus_get_bus_address(_bus.get()), Flags,
                                                             nullptr, nullptr, nullptr),
                      g_object_unref);
    for (const char* name : {"org.freedesktop.Notifications", "org.freedesktop.systemd1"})
      Ask(_connection, "org.freedesktop.DBus", "/", "org.freedesktop.DBus", "RequestName",
          g_variant_new("(su)", name, 0));
    g_dbus_connection_add_filter(_connection.get(), Hear, this, nullptr);
    _player = OpenSessionBus();
  }
  // Both connections go before the daemon does. The filter holds a bare pointer to this object, so
  // its connection is closed while the members still exist.
  ~FakeDesktop() {
    _player.reset();
    g_dbus_connection_close_sync(_connection.get(), nullptr, nullptr);
    _connection.reset();
    g_test_dbus_down(_bus.get());
  }

  std::vector<std::string> TakeCalls() {
    // Most calls wait for no answer, and may still be on their way. This one comes after them.
    Ask(_player, "org.freedesktop.systemd1", "/", "any.interface", "Sync", nullptr);
    const std::lock_guard lock(_mutex);
    // Takes off the Sync call itself, which Reply has noted like any other.
    _calls.pop_back();
    return std::exchange(_calls, {});
  }

  // What the player does with a message.
  std::string Answer = "ActionInvoked";
  std::string Timers = "[]";

 private:
  // GDBus hands the message over to the filter. To return it lets it go on its way, as replies,
  // signals and outgoing messages must, or Ask would never get its answers. To return null
  // swallows it, and then the filter has to release it.
  static GDBusMessage* Hear(GDBusConnection* connection, GDBusMessage* message, gboolean isIncoming,
                            gpointer self) {
    if (!isIncoming || g_dbus_message_get_message_type(message) != G_DBUS_MESSAGE_TYPE_METHOD_CALL)
      return message;
    static_cast<FakeDesktop*>(self)->Reply(connection, message);
    g_object_unref(message);
    return nullptr;
  }

  // Notes the call as its method name followed by its printed arguments, such as
  // StopUnit('x.timer', ...), and then answers. A method that is not known here gets an empty
  // reply, so a caller who waits, as with Sync, is not left waiting.
  void Reply(GDBusConnection* connection, GDBusMessage* message) {
    const std::string method = g_dbus_message_get_member(message);
    GVariant* body = g_dbus_message_get_body(message);
    const Engine::Owned<char, g_free> text(body ? g_variant_print(body, false) : g_strdup(""));
    {
      const std::lock_guard lock(_mutex);
      _calls.push_back(method + text.get());
    }
    const Engine::Owned<GDBusMessage, g_object_unref> reply(g_dbus_message_new_method_reply(message));
    if (method == "GetCapabilities")
      g_dbus_message_set_body(reply.get(), g_variant_new_parsed("(['body', 'body-markup'],)"));
    if (method == "Notify") g_dbus_message_set_body(reply.get(), g_variant_new("(u)", 7));
    // The list is parsed with its type given, because the text [] alone does not tell what it is a
    // list of.
    if (method == "ListUnitsByPatterns")
      g_dbus_message_set_body(
          reply.get(),
          g_variant_new("(@a(ssssssouso))", g_variant_parse(G_VARIANT_TYPE("a(ssssssouso)"), Timers.c_str(),
                                                            nullptr, nullptr, nullptr)));
    g_dbus_connection_send_message(connection, reply.get(), G_DBUS_SEND_MESSAGE_FLAGS_NONE, nullptr, nullptr);
    // The signal follows the reply, so that the caller can know the number 7 before he hears what
    // became of it.
    if (method != "Notify") return;
    // The two signals differ in type: a press carries the name of the action, a closing carries a
    // number for its reason.
    GVariant* what =
        Answer == "ActionInvoked" ? g_variant_new("(us)", 7, "default") : g_variant_new("(uu)", 7, 2);
    g_dbus_connection_emit_signal(connection, nullptr, "/org/freedesktop/Notifications",
                                  "org.freedesktop.Notifications", Answer.c_str(), what, nullptr);
  }

  Engine::Owned<GTestDBus, g_object_unref> _bus{g_test_dbus_new(G_TEST_DBUS_NONE)};
  SessionBus _connection;
  // The game's own way there.
  SessionBus _player;
  // Guards _calls: GDBus runs filters on a thread of its own, while TakeCalls runs on that of the
  // test.
  std::mutex _mutex;
  std::vector<std::string> _calls;
};

struct DesktopTest : StageTest {
  FakeDesktop desktop;
  Engine::TemporaryFolder folder;
  // Drivers ask for this through a callback, so a test can change it while a driver exists.
  bool isWatched = false;
};

TEST_F(DesktopTest, AMessageIsShownAsItIsWrittenAndTellsWhetherItWasPressed) {
  // The fake claims to understand markup in the body, so signs that mean something in markup must
  // arrive escaped to be shown as they were written.
  EXPECT_TRUE(ShowMessage("Jon's <b> & Co"));
  EXPECT_THAT(desktop.TakeCalls().back(), AllOf(HasSubstr("Notify"), HasSubstr("&lt;b&gt; &amp; Co")));
  desktop.Answer = "NotificationClosed";
  EXPECT_FALSE(ShowMessage("Hello"));
}

TEST_F(DesktopTest, TheSystemKeepsEachNotificationUntilAllAreCancelled) {
  // One timer that an earlier run of the game has left behind. The ten fields follow the type in
  // Reply.
  desktop.Timers = "[('tovra-notification-old.timer', '', '', '', '', '', '/', 0, '', '/')]";
  {
    DesktopNotificationDriver driver({"/bin/tovra"}, folder.Path(), [this] { return isWatched; });
    EXPECT_TRUE(driver.OutlastsGame());
    driver.CancelAll();
    // The text has to reach the program as one argument, with nothing in it carried out or
    // replaced. The flag no-env-expand keeps systemd from putting in variables for dollar signs.
    driver.Schedule(60, "$(reboot) 'now'", 1);
    driver.CancelAll();
  }
  const auto start = AllOf(
      HasSubstr("StartTransientUnit"),
      HasSubstr(
          "['/bin/tovra', '--notification', '1', '--message', \"$(reboot) 'now'\"], ['no-env-expand']"));
  // The units are listed just once, to find the old timer. The second CancelAll stops what this
  // driver has started without asking again.
  EXPECT_THAT(desktop.TakeCalls(),
              ElementsAre(HasSubstr("ListUnits"), HasSubstr("StopUnit('tovra-notification-old.timer"), start,
                          HasSubstr("StopUnit")));
}

TEST_F(DesktopTest, NobodyIsCalledWhoPlays) {
  DesktopNotificationDriver driver({"/bin/tovra"}, folder.Path(), [this] { return isWatched; });
  driver.Schedule(5, "ready", 1);
  isWatched = true;
  // This brings the clock to 4 of the 5 seconds, and the frames after it run while the game is
  // watched. The timer is stopped once, although CancelAll comes afterwards.
  platform.JumpClock(4);
  RunFrames(90);
  driver.CancelAll();
  EXPECT_THAT(desktop.TakeCalls(),
              ElementsAre(HasSubstr("ListUnits"), HasSubstr("StartTransientUnit"), HasSubstr("StopUnit")));
}

TEST_F(DesktopTest, APressIsTakenUpOnce) {
  DesktopNotificationDriver driver({"/bin/tovra"}, folder.Path(), [this] { return isWatched; });
  EXPECT_EQ(driver.TakePressed(), std::nullopt);
  // LeavePress is static and is told only the folder, so what is stored there is the whole way by
  // which the number reaches the driver. Taking it removes it.
  DesktopNotificationDriver::LeavePress(folder.Path(), 3);
  EXPECT_EQ(driver.TakePressed(), 3);
  EXPECT_EQ(driver.TakePressed(), std::nullopt);
}

}  // namespace
}  // namespace Desktop
