/*
 * Lets a simulated player go through a schedule of visits and prints what his reports tell:
 * lessons, first purchases, sessions, currencies and unopened screens.
 */
#include "engine/Core/Arguments.h"
#include "engine/Core/Log.h"
#include "engine/Core/Random.h"
#include "tools/lab/Report/Funnel.h"
#include "tools/lab/Report/Regular.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {

void Report(Engine::Arguments& arguments) {
  const int days = static_cast<int>(arguments.TakeNumber("--days").value_or(7));
  const int seed = static_cast<int>(arguments.TakeNumber("--seed").value_or(1));
  const std::string style = arguments.TakeText("--style").value_or("casual");
  arguments.ExpectEnd();

  // Swallows the log, so that only the tables are printed.
  Engine::Log::Redirect([](Engine::Log::Level, std::string_view) {});
  // Seeded before the schedule is drawn up, so that whatever it draws there depends on the option.
  Engine::Random::Seed(seed);
  const std::vector<Visit> visits = ScheduleVisits(style, days);
  Regular player(seed);
  for (const Visit& visit : visits) player.Play(visit);

  Funnel::PrintLessons(player.Reports());
  Funnel::PrintFirstPurchases(player.Reports());
  Funnel::PrintSessions(player.Reports());
  Funnel::PrintCurrencies(player.Reports());
  Funnel::PrintUnopened(player.Reports(), Regular::AllScreens());
}

}  // namespace Tools::Lab
