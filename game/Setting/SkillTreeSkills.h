/*
 * Gives each skill type a constant whose text equals its name and gathers the constants into
 * arrays that code can loop over or search.
 */
#pragma once

#include <string_view>

// The types of skill that the game knows.
namespace Tovra::SkillTreeSkills {

// The views point at string literals, which last as long as the program, so they can be stored
// without copying the text. Comparison minds case.
inline constexpr std::string_view TapPower = "TapPower";
inline constexpr std::string_view RoomUnlockPower = "RoomUnlockPower";
inline constexpr std::string_view ManagerCooldown = "ManagerCooldown";
inline constexpr std::string_view DispensaryCost = "DispensaryCost";
inline constexpr std::string_view BottlerCost = "BottlerCost";
inline constexpr std::string_view GrowRoomCost = "GrowRoomCost";
inline constexpr std::string_view AdViewDuration2x = "AdViewDuration2x";
inline constexpr std::string_view GoalCooldown = "GoalCooldown";
inline constexpr std::string_view RoomUnlockCost = "RoomUnlockCost";
inline constexpr std::string_view TrimmerSpeed = "TrimmerSpeed";
inline constexpr std::string_view DailyDealCooldown = "DailyDealCooldown";
inline constexpr std::string_view RoomUnlockTime = "RoomUnlockTime";
inline constexpr std::string_view BeltSpeed = "BeltSpeed";
inline constexpr std::string_view CollectorSpeed = "CollectorSpeed";
inline constexpr std::string_view Profit = "Profit";
// Compare whole texts, not prefixes: this one starts with Profit but is a separate type, and it is
// absent from OfMainGameOnly while Profit is in it.
inline constexpr std::string_view ProfitEvent = "ProfitEvent";
inline constexpr std::string_view BottlerSpeed = "BottlerSpeed";
inline constexpr std::string_view CustomerRate = "CustomerRate";
inline constexpr std::string_view AdViewProfit = "AdViewProfit";
inline constexpr std::string_view ExtraTrimmer = "ExtraTrimmer";

// Built from the constants, so each spelling is written once. A new type needs both a constant and
// an entry here; the compiler does not notice when the entry is left out.
inline constexpr std::string_view All[] = {
    TapPower,          RoomUnlockPower,  ManagerCooldown, DispensaryCost, BottlerCost,
    GrowRoomCost,      AdViewDuration2x, GoalCooldown,    RoomUnlockCost, TrimmerSpeed,
    DailyDealCooldown, RoomUnlockTime,   BeltSpeed,       CollectorSpeed, Profit,
    ProfitEvent,       BottlerSpeed,     CustomerRate,    AdViewProfit,   ExtraTrimmer};

// What they change is the main game's alone, so an event's own tree has no use for them.
inline constexpr std::string_view OfMainGameOnly[] = {Profit, TrimmerSpeed, GoalCooldown, DailyDealCooldown};

}  // namespace Tovra::SkillTreeSkills
