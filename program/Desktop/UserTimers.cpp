/*
 * Keeps timers with the player's systemd manager over the session bus, each as a pair of transient
 * units: a timer and a service of the same name that runs the command. The constructor waits for
 * the list of those that exist, and only an answer sets _areKept; without it Start and Stop do
 * nothing. These two send without waiting, so the destructor flushes the connection to let the
 * last requests out before the process ends.
 */
#include "program/Desktop/UserTimers.h"

#include <cstdlib>

#include "program/Desktop/SessionBus.h"

namespace Desktop {
namespace {

constexpr const char* SystemManager = "org.freedesktop.systemd1";
constexpr const char* SystemManagerPath = "/org/freedesktop/systemd1";
constexpr const char* SystemManagerInterface = "org.freedesktop.systemd1.Manager";
constexpr std::string_view Ending = ".timer";

// By which a program opens its window, in the player's language. Not every desktop tells the system's
// manager.
constexpr const char* SessionVariables[] = {"DISPLAY", "WAYLAND_DISPLAY", "XAUTHORITY", "LANG", "LANGUAGE"};

// The bus carries only valid UTF-8, while a path or a variable can hold any bytes; wrong ones are
// replaced. The result is a floating reference, which the value it is put into takes over.
GVariant* Texts(const std::vector<std::string>& texts) {
  GVariantBuilder builder;
  g_variant_builder_init(&builder, G_VARIANT_TYPE("as"));
  for (const std::string& text : texts) {
    const Engine::Owned<char, g_free> valid(g_utf8_make_valid(text.data(), static_cast<gssize>(text.size())));
    g_variant_builder_add(&builder, "s", valid.get());
  }
  return g_variant_builder_end(&builder);
}

GVariant* SessionEnvironment() {
  std::vector<std::string> variables;
  // A variable that is not set is left out, which is not the same to a program as an empty one.
  for (const char* name : SessionVariables)
    if (const char* value = std::getenv(name)) variables.push_back(std::string(name) + "=" + value);
  return Texts(variables);
}

GVariant* TimerProperties(std::int64_t unixTime) {
  // The sign marks seconds since 1970: 1060 becomes "@1060", and no time zone comes into it.
  const std::string when = "@" + std::to_string(unixTime);
  constexpr guint64 SecondInMicroseconds = 1'000'000;
  GVariantBuilder properties;
  g_variant_builder_init(&properties, G_VARIANT_TYPE("a(sv)"));
  g_variant_builder_add(&properties, "(sv)", "TimersCalendar",
                        g_variant_new_parsed("[('OnCalendar', %s)]", when.c_str()));
  // Left alone, systemd may let a timer fire up to a minute late.
  g_variant_builder_add(&properties, "(sv)", "AccuracyUSec", g_variant_new_uint64(SecondInMicroseconds));
  // A timer that has fired is unloaded, so spent ones do not pile up and are not found at the next
  // start.
  g_variant_builder_add(&properties, "(sv)", "RemainAfterElapse", g_variant_new_boolean(false));
  return g_variant_builder_end(&properties);
}

// The command must not be empty. Its first word is given twice: as the path of the program, and
// again as the first of its arguments.
GVariant* ProgramProperties(const std::vector<std::string>& command) {
  GVariantBuilder properties;
  g_variant_builder_init(&properties, G_VARIANT_TYPE("a(sv)"));
  // A dollar in a name of somebody's stands for itself.
  g_variant_builder_add(
      &properties, "(sv)", "ExecStartEx",
      g_variant_new_parsed("[(%s, %@as, ['no-env-expand'])]", command.front().c_str(), Texts(command)));
  g_variant_builder_add(&properties, "(sv)", "Environment", SessionEnvironment());
  // Without this a service that failed would stay loaded.
  g_variant_builder_add(&properties, "(sv)", "CollectMode", g_variant_new_string("inactive-or-failed"));
  return g_variant_builder_end(&properties);
}

// With no callback the answer is dropped, so a refusal by the manager goes unnoticed.
void Tell(const SessionBus& bus, const char* method, GVariant* arguments) {
  g_dbus_connection_call(bus.get(), SystemManager, SystemManagerPath, SystemManagerInterface, method,
                         arguments, nullptr, G_DBUS_CALL_FLAGS_NONE, -1, nullptr, nullptr, nullptr);
}

}  // namespace

UserTimers::UserTimers(const std::string& prefix) : _bus(OpenSessionBus()) {
  if (!_bus) return;
  const std::string pattern = prefix + "*" + std::string(Ending);
  const Reply units = Ask(_bus, SystemManager, SystemManagerPath, SystemManagerInterface,
                          "ListUnitsByPatterns", g_variant_new_parsed("(@as [], [%s])", pattern.c_str()));
  if (!units) return;
  // An empty list is an answer too, and proves that there is a manager.
  _areKept = true;
  const Reply list(g_variant_get_child_value(units.get(), 0));
  for (gsize index = 0; index < g_variant_n_children(list.get()); index++) {
    const Reply unit(g_variant_get_child_value(list.get(), index));
    const char* name = nullptr;
    g_variant_get_child(unit.get(), 0, "&s", &name);
    // Cuts off the six letters of the ending, which the pattern guarantees:
    // "tovra-notification-7.timer" is kept as "tovra-notification-7", the form that Stop expects.
    // The name is borrowed from the unit and copied here before that is released.
    _found.emplace_back(name, std::string_view(name).size() - Ending.size());
  }
}

UserTimers::~UserTimers() {
  if (_bus) g_dbus_connection_flush_sync(_bus.get(), nullptr, nullptr);
}

void UserTimers::Start(const std::string& name, std::int64_t unixTime,
                       const std::vector<std::string>& command) {
  if (!_areKept) return;
  // No unit is named in the timer's properties, so systemd pairs it with the service of the same
  // name, which is created in the same call.
  Tell(_bus, "StartTransientUnit",
       g_variant_new(
           "(ss@a(sv)@a(sa(sv)))", (name + std::string(Ending)).c_str(), "fail", TimerProperties(unixTime),
           g_variant_new_parsed("[(%s, %@a(sv))]", (name + ".service").c_str(), ProgramProperties(command))));
}

// Only the timer goes; a service that it has already started runs on.
void UserTimers::Stop(const std::string& name) {
  if (_areKept)
    Tell(_bus, "StopUnit", g_variant_new("(ss)", (name + std::string(Ending)).c_str(), "replace"));
}

}  // namespace Desktop
