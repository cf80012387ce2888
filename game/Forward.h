/*
 * Declares types of the game by name alone, so that headers can use them in pointers, references
 * and function signatures without including their definitions. Code that reaches into a member,
 * creates an object or needs its size must include the full header as well.
 */
#pragma once

namespace Tovra {

class AnalyticsManager;
class AssetManager;
class CountrySkinManager;
class DooberController;
class EventManager;
class GameScene;
class GameSettingsManager;
class GameStateManager;
class GameStateQuery;
class HUDAlertIcon;
class IGoldenChickenController;
class IPinataSideGigController;
class InventoryManager;
class LocalizationManager;
class LocationSkinManager;
class ManagerStateController;
class OverlayMessageManager;
class PlotComponent;
class PopupController;
class RemotePopupManager;
class SoundManager;
class StrainManager;
class StrainStateQuery;
class TimerManager;
class UILabel;
class VIPManager;

struct EventRewardGoalState;
struct EventState;
struct GrowLocationState;
struct LootBoxSetting;
struct ManagerLocationState;
struct ManagerState;
struct PlotState;
struct PowerStationBoost;
struct PowerStationUnlock;
struct SkillState;
struct SkillTreeSetting;
struct StoreDailyDealSetting;
struct StrainState;
struct Timestep;
struct TournamentLeaderboardState;

}  // namespace Tovra
