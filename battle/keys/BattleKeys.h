#pragma once
#include "TextKey.h"

// The kinds of keys that the rules of fight and run test.
using ParamKey = TextKey<struct ParamKind>;        // `ParamKey` of an "effect" row: "STR", "Poison"
using SkillModKey = TextKey<struct SkillModKind>;  // of a "skillmod" row: "Double", "Long"
using CurseKey = TextKey<struct CurseKind>;        // ID of a "spreadcurse" row: "FSP00014"
using RoomKey = TextKey<struct RoomKind>;          // of a "roomstate" row: "RoomVine"
using ThemeKey = TextKey<struct ThemeKind>;        // of a floor theme: "BeEternal"
using DungeonKey = TextKey<struct DungeonKind>;    // a dungeon value: "Stun"

using NodeType = TextKey<struct NodeTypeKind>;      // what a skill node does: "Attack"
using NodeBasis = TextKey<struct NodeBasisKind>;    // what its amount is based on: "STR", "Const"
using NodeOption = TextKey<struct NodeOptionKind>;  // "AbsHit"

using ActionTiming = TextKey<struct ActionTimingKind>;  // a moment at which designer rows act: "PastTurn"
using CalcPlace = TextKey<struct CalcPlaceKind>;        // a value that designer rows adjust: "SetCooldown"
