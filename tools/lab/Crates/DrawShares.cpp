/*
 * Works out exactly, without drawing at random, what share of the draws falls on each entry when
 * at most so many different ones may come. Equal weights go into one map entry, and Choose
 * recurses over the weights in order of choice, adding each finished way times its probability.
 * The shares are read back in the order of the input.
 */
#include "tools/lab/Crates/DrawShares.h"

#include <map>

namespace Tools::Lab {
namespace {

// Entries of one weight fare alike, so that all ways to choose some can be walked through.
struct Alike {
  int Count = 0;
  int Chosen = 0;
  DrawShare Share;
};
using Weights = std::map<double, Alike>;

void Choose(Weights& weights, int left, double probability, double chosen) {
  double rest = 0;
  for (const auto& [weight, alike] : weights) rest += weight * (alike.Count - alike.Chosen);
  if (left == 0 || !(rest > 0)) {
    for (auto& [weight, alike] : weights) {
      const double share = weight / chosen;
      // Entries of a weight are as likely as each other: with 1 of 3 chosen, each is among them in
      // a third of the ways, hence probability times 1 / 3.
      const double isAmongThem = probability * alike.Chosen / alike.Count;
      alike.Share.Mean += isAmongThem * share;
      alike.Share.MeanSquare += isAmongThem * share * share;
    }
    return;
  }
  for (auto& [weight, alike] : weights) {
    const double next = weight * (alike.Count - alike.Chosen) / rest;
    if (!(next > 0)) continue;
    alike.Chosen++;
    Choose(weights, left - 1, probability * next, chosen + weight);
    alike.Chosen--;
  }
}

}  // namespace

std::vector<DrawShare> DrawShares(std::span<const double> weights, int mostDifferent) {
  std::vector<DrawShare> shares;
  const auto count = static_cast<int>(weights.size());
  if (mostDifferent < 1 || mostDifferent >= count) {
    double sum = 0;
    for (const double weight : weights) sum += weight;
    for (const double weight : weights) shares.push_back({weight / sum, weight * weight / (sum * sum)});
    return shares;
  }
  Weights alike;
  for (const double weight : weights) alike[weight].Count++;
  Choose(alike, mostDifferent, 1, 0);
  for (const double weight : weights) shares.push_back(alike[weight].Share);
  return shares;
}

}  // namespace Tools::Lab
