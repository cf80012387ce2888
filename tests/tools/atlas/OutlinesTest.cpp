#include <gtest/gtest.h>

#include <stdexcept>

#include "tools/atlas/Outlines.h"

namespace Tools {
namespace {

std::string PathOf(const std::string& drawn, const std::string& id) {
  const std::size_t start = drawn.find("id=\"" + id + "\" d=\"") + id.size() + 9;
  return drawn.substr(start, drawn.find('"', start) - start);
}

TEST(Outlines, NeighboursShareTheirBorderEachInItsOwnTurn) {
  const std::string drawn = DrawOutlines(R"(coast: N=0,60 60,0 S=0,-60 -60,0 W=-30,40
inner: M=0,0
border N-M: 6,30
border M-S:
area East: N S M
area West: S W N M
)");
  EXPECT_EQ(PathOf(drawn, "area-East"),
            "M0,60 C15,53 60,20 60,0 C60,-20 20,-60 0,-60 C0,-50 0,-10 0,0 C1,5 6,20 6,30 C6,40 1,55 0,60 Z");
  EXPECT_NE(PathOf(drawn, "area-West").find("M0,-60"), std::string::npos);
  EXPECT_NE(drawn.find(R"(<clipPath id="in-West"><use href="#area-West"/></clipPath>)"), std::string::npos);
}

TEST(Outlines, WhatDoesNotFitTogetherIsNamed) {
  const char* const faults[] = {"area T: A B", "coast: A=0,0 1,1 B=2\n", "border A-B: 1,1", "shore: 1,1"};
  for (const char* const text : faults) EXPECT_THROW(DrawOutlines(text), std::invalid_argument) << text;
}

}  // namespace
}  // namespace Tools
