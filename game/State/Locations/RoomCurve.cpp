/*
 * Finds a room's curve by prefix and location and answers for one level or a sum of levels. Find
 * keeps the segments for the current configuration document; At keeps its last point and Sum its
 * sums until the segments are others. Outside events the kept segments are returned without a look
 * at the id, so one object must serve one location.
 */
#include "game/State/Locations/RoomCurve.h"

#include <limits>

#include "game/Setting/CurveSums.h"
#include "game/Setting/CurveValue.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/ReportOnce.h"

namespace Tovra {

double RoomCurve::At(int level, std::string_view locationId) const {
  const std::span<const CurveSetting> curve = Find(locationId);
  if (curve.data() != _last.Curve || level != _last.Level)
    _last = {curve.data(), level, CurveValue::Eval(curve, level, 0)};
  return _last.Value;
}

double RoomCurve::Sum(int first, int last, std::string_view locationId) const {
  const std::span<const CurveSetting> curve = Find(locationId);
  if (curve.empty()) return std::numeric_limits<double>::infinity();
  if (!_sums || !_sums->IsOf(curve)) _sums = std::make_shared<CurveSums>(curve);
  return _sums->Sum(first, last);
}

std::span<const CurveSetting> RoomCurve::Find(std::string_view locationId) const {
  const int document = GameConfigData::CurrentData()->Number();
  const bool isEvent = GameSettingsManager::IsEventId(locationId);
  // A balance file comes and goes without a new document.
  if (document == _document && !isEvent) return _segments;

  const auto& event = Sources::EventAt(locationId);
  // An event that is over, or whose file is yet to come, has no curves by right.
  if (isEvent && !Sources::BalanceOf(event)) return {};
  // An event goes by its balance key, another location by its own id: "bottlingLevel_" and "x"
  // make "bottlingLevel_x".
  _id.assign(_prefix).append(event ? event->BalanceKey() : locationId);
  const std::vector<CurveSetting>* curve = GameSettingsManager::FindCurve(_id, locationId);
  // True when this document was already searched in vain, so that an event, which is searched on
  // each call, does not build the report again.
  const bool wasMissing = document == _document && _segments.empty();
  _document = document;
  _segments = curve ? *curve : std::span<const CurveSetting>();
  if (_segments.empty() && !wasMissing) ReportOnce("The curve " + _id + " is missing");
  return _segments;
}

}  // namespace Tovra
