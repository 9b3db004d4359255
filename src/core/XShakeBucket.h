// Random choice for the career: each item is drawn with a chance in proportion to its weight.
//     XShakeBucket<int> bucket;  bucket.AddItem(3, 100001);  const int golfer = bucket.GetOne();
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "core/RandUtil.h"

template <class T>
struct RandBucketItem {
    int weight;
    T param;
    int Hit = 0;  // 1: already drawn by the current call of GetN
};

template <class T>
class XShakeBucket {
public:
    // Items with a weight below 1 are ignored.
    void AddItem(int weight, T param) {
        if (weight < 1) return;
        _list.push_back({weight, std::move(param)});
        _totalWeight += weight;
        _cumulativeWeights.push_back(_totalWeight);
    }
    // Removes the first item that is equal.
    void RemoveItem(const T& param) {
        const auto found =
            std::find_if(_list.begin(), _list.end(), [&](const auto& item) { return item.param == param; });
        if (found == _list.end()) return;
        _totalWeight -= found->weight;
        for (std::size_t i = found - _list.begin() + 1; i < _cumulativeWeights.size(); ++i)
            _cumulativeWeights[i - 1] = _cumulativeWeights[i] - found->weight;
        _cumulativeWeights.pop_back();
        _list.erase(found);
    }

    // Returns a random item, which stays in the bucket, or a default value when there is none. Draws no number when the
    // bucket is empty or its total weight is 1.
    T GetOne() const {
        if (_list.empty()) return T{};
        const int point = XShake::GetPointBetween(1, _totalWeight);
        std::size_t index = 0;
        // The loop has no early exit, because mispredicted branches would cost more.
        for (const int cumulativeWeight : _cumulativeWeights) index += point > cumulativeWeight;
        return _list[index].param;
    }

    // Returns up to n different items, in the order drawn. Calls GetPointBetween n times, even when no item is left.
    std::vector<T> GetN(int n) {
        ClearHit();
        std::vector<T> drawn;
        int remainingWeight = _totalWeight;
        for (int i = 0; i < n; ++i) {
            int point = XShake::GetPointBetween(1, remainingWeight);
            for (auto& item : _list) {
                if (item.Hit || (point -= item.weight) > 0) continue;
                item.Hit = 1;
                remainingWeight -= item.weight;
                drawn.push_back(item.param);
                break;
            }
        }
        return drawn;
    }

    int GetCount() const { return static_cast<int>(_list.size()); }
    void ClearHit() {
        for (auto& item : _list) item.Hit = 0;
    }
    void Reset() {
        _list.clear();
        _cumulativeWeights.clear();
        _totalWeight = 0;
    }

private:
    std::vector<RandBucketItem<T>> _list;
    std::vector<int> _cumulativeWeights;  // for each item, the sum of the weights up to and including it
    int _totalWeight = 0;
};
