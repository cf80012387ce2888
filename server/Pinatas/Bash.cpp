/*
 * Names the keys of the pinatas and rules in the configuration, and looks up a pinata by its key.
 */
#include "server/Pinatas/Bash.h"

#include <algorithm>

namespace Server {

void Pinata::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("hp", HitPoints);
  f("cb", Candy);
  f("cs", GrabSlots);
  f("cc", GrabCap);
  f("apc", GrabCandy);
}

void BashRules::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("ts", TeamSize);
  f("po", Order, Engine::FieldOption::FlexibleArray);
  f("mbc", MostBats);
  f("sb", StarterBats);
  f("gbac", GoldenPause);
  f("lr", LogRows);
  // The place in the array is the grade of a hit: keys ending in "o", "g" and "p" are grades 0, 1
  // and 2.
  f("sdo", Standard.Damage[0]);
  f("sdg", Standard.Damage[1]);
  f("sdp", Standard.Damage[2]);
  f("sco", Standard.Candy[0]);
  f("scg", Standard.Candy[1]);
  f("scp", Standard.Candy[2]);
  f("gdo", Golden.Damage[0]);
  f("gdg", Golden.Damage[1]);
  f("gdp", Golden.Damage[2]);
  f("gco", Golden.Candy[0]);
  f("gcg", Golden.Candy[1]);
  f("gcp", Golden.Candy[2]);
}

// The pointer leads into Pinatas and holds only while that vector is unchanged.
const Pinata* Bash::Find(std::string_view pinata) const {
  const auto found = std::ranges::find(Pinatas, pinata, &Pinata::Key);
  return found == Pinatas.end() ? nullptr : &*found;
}

}  // namespace Server
