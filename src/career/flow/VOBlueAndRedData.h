// One value for each side of a team match.
#pragma once

#include <utility>
#include <vector>

#include "core/GolfDebug.h"

template <class T>
struct VOBlueAndRedData {
    T blueData{};
    T redData{};

    VOBlueAndRedData() = default;
    VOBlueAndRedData(T blue, T red) : blueData(std::move(blue)), redData(std::move(red)) {}
    explicit VOBlueAndRedData(const std::vector<T>& datas) {
        if (datas.size() != 2) {
            GolfDebug::LogError("VOBlueAndRedData T[].length!=2");
            return;
        }
        blueData = datas[0];
        redData = datas[1];
    }

    // True if the value of a side is missing, for types that can be null.
    bool IsEmpty() const {
        if constexpr (requires { blueData == nullptr; }) {
            return blueData == nullptr || redData == nullptr;
        } else {
            return false;
        }
    }
};
