/*
 * Takes lineages through starts, copies and choices and checks which goes on from which. Started
 * plays one start of a device: it begins a stretch and counts a first copy in it. TakeOver adds
 * what another lineage knows, and GoesOnFrom then holds for that state of it.
 */
#include <gtest/gtest.h>

#include "engine/Records/Json.h"
#include "engine/Records/Lineage.h"

namespace Engine {
namespace {

Lineage Started(Lineage from = {}) {
  from.BeginStretch();
  from.CountCopy();
  return from;
}

TEST(Lineage, AChoiceHoldsAgainstADeviceThatIsStillOn) {
  Lineage tablet = Started();
  Lineage phone = Started(tablet);
  EXPECT_TRUE(phone.GoesOnFrom(tablet));
  tablet.TakeOver(phone);
  tablet.CountCopy();
  for (int copy = 0; copy < 5; copy++) phone.CountCopy();
  // Both have counted copies that the other does not know. Five against one decides nothing; it
  // takes another TakeOver.
  EXPECT_FALSE(phone.GoesOnFrom(tablet));
  EXPECT_FALSE(tablet.GoesOnFrom(phone));
  tablet.TakeOver(phone);
  EXPECT_TRUE(tablet.GoesOnFrom(phone));
}

TEST(Lineage, WhoeverHasLookedAtAnOlderCopyStillGoesOnFromTheLaterOne) {
  Lineage phone = Started();
  const Lineage older = phone;
  phone.CountCopy();
  const Lineage later = phone;
  // Taking over an older state must not lower the count already reached.
  phone.TakeOver(older);
  EXPECT_TRUE(phone.GoesOnFrom(later));
}

TEST(Lineage, WhoeverHasPutOffHisChoiceForLongCanStillMakeIt) {
  const Lineage kept = Started();
  Lineage phone;
  for (int start = 0; start < 1200; start++) phone = Started(phone);
  // The choice must work both ways, for the long line of 1200 starts and for the old state.
  for (auto [chosen, other] : {std::pair(phone, kept), std::pair(kept, phone)}) {
    chosen.TakeOver(other);
    EXPECT_TRUE(chosen.GoesOnFrom(kept));
    EXPECT_TRUE(chosen.GoesOnFrom(phone));
  }
}

TEST(Lineage, LastsForMonthsWithoutAWordAndIsShortOtherwise) {
  const Lineage sent = Started();
  Lineage phone = sent;
  for (int start = 0; start < 900; start++) phone = Started(phone);
  EXPECT_TRUE(phone.GoesOnFrom(sent));
  const Lineage latest = phone;
  phone.ForgetOldStretches();
  EXPECT_TRUE(phone.GoesOnFrom(latest));
  EXPECT_LT(Json::Write(phone).size(), 5000u);
  // Nobody calls ForgetOldStretches here, so BeginStretch must keep the list short by itself.
  for (int start = 0; start < 3000; start++) phone.BeginStretch();
  EXPECT_LT(Json::Write(phone).size(), 32u << 10) << "a server reads none that is much longer";
}

}  // namespace
}  // namespace Engine
