#pragma once

#include <cstddef>
#include <cstdint>
#include <unordered_map>
#include <utility>
#include <vector>

namespace game {

/// Records in the order in which they arrived, found by their key, of which each is there once:
///
///     RecordList<CardRecord, &CardRecord::guid> list;
///
/// A pointer to a record is good until the list changes: whoever needs it longer keeps the key.
template <class Record, int64_t Record::*Key>
class RecordList {
public:
    /// Takes the place of everything; of two records with one key the first counts.
    void assign(std::vector<Record> records) {
        clear();
        for (Record& record : records) add(std::move(record));
    }
    void clear() {
        records_.clear();
        positions_.clear();
        touch();
    }

    const Record* find(int64_t key) const {
        const auto found = positions_.find(key);
        return found == positions_.end() ? nullptr : &records_[found->second];
    }
    bool has(int64_t key) const { return positions_.contains(key); }
    /// To change everything about a record but its key.
    Record* edit(int64_t key) {
        touch();
        return const_cast<Record*>(std::as_const(*this).find(key));
    }

    /// False when the key is there already.
    bool add(Record record) {
        if (!positions_.try_emplace(record.*Key, records_.size()).second) return false;
        records_.push_back(std::move(record));
        touch();
        return true;
    }
    /// Puts a record in the place of the one with its key; false when there is none.
    bool replace(Record record) {
        Record* old = edit(record.*Key);
        if (old) *old = std::move(record);
        return old;
    }
    bool remove(int64_t key) {
        const auto found = positions_.find(key);
        if (found == positions_.end()) return false;
        const size_t position = found->second;
        positions_.erase(found);
        records_.erase(records_.begin() + position);
        for (size_t i = position; i < records_.size(); ++i) positions_[records_[i].*Key] = i;
        touch();
        return true;
    }

    size_t size() const { return records_.size(); }
    bool empty() const { return records_.empty(); }
    const Record& operator[](size_t position) const { return records_[position]; }
    auto begin() const { return records_.begin(); }
    auto end() const { return records_.end(); }

    /// Another number after every change, and for every list: what was worked out from a list
    /// holds as long as its revision does.
    uint64_t revision() const { return revision_; }

private:
    void touch() { revision_ = ++lastRevision_; }

    inline static uint64_t lastRevision_ = 0;
    std::vector<Record> records_;
    std::unordered_map<int64_t, size_t> positions_;
    uint64_t revision_ = 0;
};

}  // namespace game
