/*
 * Ties the members of a profile to the short keys under which the game reads them. The outer
 * Fields names the nested records, whose own Fields name their parts.
 */
#include "server/People/Profile.h"

namespace Server {

void Profile::Cards::Fields(Engine::FieldList& f) {
  f("cc", Common);
  f("rc", Rare);
  f("ec", Epic);
  f("lc", Legendary);
}

void Profile::Trophies::Fields(Engine::FieldList& f) {
  f("bc", Bronze);
  f("sc", Silver);
  f("gc", Gold);
  f("dc", Diamond);
}

// Amounts are text that starts as "0", unlike the counts of cards and trophies, which are int.
void Profile::Earnings::Fields(Engine::FieldList& f) {
  f("us", America);
  f("ca", Canada);
  f("eu", Europe);
  f("mo", Moon);
  f("uki", Britain);
  f("aus", Australia);
  f("mar", Mars);
}

void Profile::Fields(Engine::FieldList& f) {
  f("i", PlayerId);
  f("n", Name);
  f("p", PictureUrl);
  f("pi", ProfileImageName);
  f("hl", HighestLocation);
  f("fc", FriendCode);
  f("avs", AvatarSelection);
  f("tc", TableCount);
  f("ts", SkillPoints);
  f("es", EventStrains);
  f("s", Strains);
  f("m", Managers);
  f("t", TrophyCounts);
  f("ps", Earned);
}

}  // namespace Server
