/*
 * Binds the balance of a team pinata to its short document keys. The keys for what a hit does are
 * built from three letters: s or g for standard or golden, d or c for damage or candy, and o, g or
 * p for Ok, Good or Perfect.
 */
#include "game/Setting/Features/PinataSideGigGameSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PinataSideGigGameSettings::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("ts", TeamSize);
  f("gk", GoalKey);
  f("po", PinataOrder, Engine::FieldOption::FlexibleArray);
  f("mbc", MaxBatCapacity);
  f("mgbc", MaxGoldenBatCapacity);
  f("sb", StarterBats);
  f("bgcb", BatGrantChanceBase);
  f("bgci", BatGrantChanceIncrement);
  f("gbac", GoldenBatAdCooldown);
  f("mpb", MinPinatasBusted);
  f("lr", LogRetention);
  f("d", MinigameDuration);
  f("fgs", FirstGoodStart);
  f("fge", FirstGoodEnd);
  f("ps", PerfectStart);
  f("pe", PerfectEnd);
  f("sgs", SecondGoodStart);
  f("sge", SecondGoodEnd);
  f("hrt", HitCircleRingThickness);
  f("hrs", HitCircleRingSize);
  f("sdo", StandardDamageOk);
  f("sdg", StandardDamageGood);
  f("sdp", StandardDamagePerfect);
  f("sco", StandardCandyOk);
  f("scg", StandardCandyGood);
  f("scp", StandardCandyPerfect);
  f("gdo", GoldenDamageOk);
  f("gdg", GoldenDamageGood);
  f("gdp", GoldenDamagePerfect);
  f("gco", GoldenCandyOk);
  f("gcg", GoldenCandyGood);
  f("gcp", GoldenCandyPerfect);
  // Not one of the damage keys, which start with the same two letters and add a third.
  f("sd", SwingDelay);
}

}  // namespace Tovra
