#pragma once

#include "engine/Core/Arguments.h"
#include "tools/lab/Timeline/Schedule.h"

namespace Tools::Lab {

// What a scripted player gets beyond playing: the rewards of videos, and what he buys for play money.
class Extras {
 public:
  // Takes --videos N, which he watches a day, --vip, who is one from the first day on, and --purse, for who
  // spends whatever the purse holds.
  explicit Extras(Engine::Arguments& arguments);

  bool PaysMoney() const { return _isVip || _spendsPurse; }
  // As a visit begins, once its absence has passed.
  void ComeBack(const Moment& now);

 private:
  void WatchVideos();
  void SpendMoney();

  int _videosADay;
  bool _isVip;
  bool _spendsPurse;
  int _day = 0;
  int _videosWatched = 0;
  double _dollarsSpent = 0;
};

}  // namespace Tools::Lab
