/*
 * Sends one notification over the session bus and then blocks in a main loop of its own until the
 * service reports a press or a closing, or a day has passed. ShowMessage subscribes before it
 * sends, so that no signal is missed, and takes the message's id from the reply. Signals are
 * handed over only while the loop runs, so OnSignal finds the id already in place.
 */
#include "program/Desktop/Message.h"

#include <string_view>

#include "program/Desktop/SessionBus.h"

namespace Desktop {
namespace {

constexpr const char* MessageService = "org.freedesktop.Notifications";
constexpr const char* MessagePath = "/org/freedesktop/Notifications";
// Some desktops never tell that a message has gone.
constexpr guint LongestWaitSeconds = 24 * 3600;

// The callbacks hold the address of this, so it is declared before Listening in ShowMessage and
// outlives it.
struct Shown {
  Engine::Owned<GMainLoop, g_main_loop_unref> Loop{g_main_loop_new(nullptr, false)};
  guint32 Id = 0;
  bool WasPressed = false;
};

// A later main loop of this process must find neither of them.
struct Listening {
  // The service's name is also that of its interface. No signal name is given, so all its signals
  // arrive and OnSignal picks among them.
  Listening(const SessionBus& bus, GDBusSignalCallback onSignal, Shown& shown)
      : Bus(bus),
        Signal(g_dbus_connection_signal_subscribe(bus.get(), MessageService, MessageService, nullptr,
                                                  MessagePath, nullptr, G_DBUS_SIGNAL_FLAGS_NONE, onSignal,
                                                  &shown, nullptr)),
        Limit(g_timeout_source_new_seconds(LongestWaitSeconds)) {
    g_source_set_callback(Limit.get(), StopWaiting, shown.Loop.get(), nullptr);
    g_source_attach(Limit.get(), nullptr);
  }
  // A copy would end the same subscription twice.
  Listening(const Listening&) = delete;
  Listening& operator=(const Listening&) = delete;
  ~Listening() {
    // Dropping our reference would not be enough: the main context holds one too, and the source
    // would still fire with a pointer to a loop that is gone.
    g_source_destroy(Limit.get());
    g_dbus_connection_signal_unsubscribe(Bus.get(), Signal);
  }

  static gboolean StopWaiting(gpointer loop) {
    g_main_loop_quit(static_cast<GMainLoop*>(loop));
    return G_SOURCE_CONTINUE;
  }

  const SessionBus& Bus;
  guint Signal;
  Engine::Owned<GSource, g_source_unref> Limit;
};

void OnSignal(GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar* signal,
              GVariant* parameters, gpointer data) {
  Shown& shown = *static_cast<Shown*>(data);
  const std::string_view name = signal;
  if (name != "ActionInvoked" && name != "NotificationClosed") return;
  guint32 id = 0;
  g_variant_get_child(parameters, 0, "u", &id);
  // Messages of other programs are reported here as well.
  if (id != shown.Id) return;
  shown.WasPressed = name == "ActionInvoked";
  g_main_loop_quit(shown.Loop.get());
}

// The printed list looks like (['actions', 'body-markup'],), and the quotation marks in the search
// keep a longer name from matching. Without an answer the text is sent plain.
bool ReadsMarkup(const SessionBus& bus) {
  const Reply capabilities =
      Ask(bus, MessageService, MessagePath, MessageService, "GetCapabilities", nullptr);
  if (!capabilities) return false;
  const Engine::Owned<char, g_free> text(g_variant_print(capabilities.get(), false));
  return std::string_view(text.get()).find("'body-markup'") != std::string_view::npos;
}

}  // namespace

bool ShowMessage(const std::string& text) {
  const SessionBus bus = OpenSessionBus();
  if (!bus) return false;
  // Names of places and people stand in it.
  const Engine::Owned<char, g_free> body(ReadsMarkup(bus) ? g_markup_escape_text(text.c_str(), -1)
                                                          : g_strdup(text.c_str()));
  Shown shown;
  const Listening listening(bus, OnSignal, shown);
  // The text is passed as an argument and not pasted into the format, so quotation marks in it do
  // no harm. The 0 asks for a new message instead of replacing one, and -1 leaves its duration to
  // the service.
  const Reply reply =
      Ask(bus, MessageService, MessagePath, MessageService, "Notify",
          g_variant_new_parsed("('Tovra', uint32 0, 'tovra', 'Tovra', %s, ['default', 'Play'], "
                               "{'desktop-entry': <'tovra'>}, int32 -1)",
                               body.get()));
  if (!reply) return false;
  g_variant_get(reply.get(), "(u)", &shown.Id);
  g_main_loop_run(shown.Loop.get());
  return shown.WasPressed;
}

}  // namespace Desktop
