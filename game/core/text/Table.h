#pragma once
#include <map>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/base/Parse.h"

/// Which cell of a line fills which field of a record. Create one with `column`, `optional` or `key`.
template <class Record, class Value>
struct Column {
    enum class Empty { refused, keepsDefault, skipsLine };

    std::size_t cell;
    Value Record::*field;
    Empty whenEmpty;
    char separator;  // separates the elements of a list
    bool trims = false;

    /// Ignores spaces around the text.
    constexpr Column trim() const {
        Column other = *this;
        other.trims = true;
        return other;
    }
    bool read(std::string_view text, Record& record) const;
};

/// The same for a cell with a custom format.
template <class Record>
struct Reader {
    std::size_t cell;
    bool (*read)(std::string_view text, Record& record);
};

template <class Record, class Value>
constexpr Column<Record, Value> column(std::size_t cell, Value Record::*field, char separator = ';') {
    return {cell, field, Column<Record, Value>::Empty::refused, separator};
}
/// An empty cell leaves the field at its default.
template <class Record, class Value>
constexpr Column<Record, Value> optional(std::size_t cell, Value Record::*field) {
    return {cell, field, Column<Record, Value>::Empty::keepsDefault, ';'};
}
/// A line in which this cell is empty is skipped.
template <class Record, class Value>
constexpr Column<Record, Value> key(std::size_t cell, Value Record::*field) {
    return {cell, field, Column<Record, Value>::Empty::skipsLine, ';'};
}
template <class Record>
constexpr Reader<Record> reader(std::size_t cell, bool (*read)(std::string_view, Record&)) {
    return {cell, read};
}

/// Reads a table of `assets/CSV`. A record is a list of its columns:
///
///     constexpr std::tuple columns{column(0, &BeatData::score), column(1, &BeatData::ratio)};
///     const auto beats = Table("CSV/beat", 1).records<BeatData>(columns);
///
/// A line that does not fit is reported with its file and number and skipped; the other lines are still read.
class Table {
public:
    /// Whether a last line without a line feed counts. Most tables ignore it, and existing ones rely on that.
    enum class LastLine { lost, counts };

    /// A line that is not empty.
    class Row {
    public:
        Row(const Table& table, int number, std::string_view text)
            : line(number), cells_(split(text, '\t')), table_(table) {}

        const int line;  ///< from 0, counting header and empty lines
        std::size_t size() const { return cells_.size(); }
        /// Empty if the line has fewer cells.
        std::string_view operator[](std::size_t cell) const {
            return cell < cells_.size() ? cells_[cell] : std::string_view();
        }

        /// Fills a record; false if the line contains none.
        template <class Record, class... Columns>
        bool take(Record& record, const std::tuple<Columns...>& columns) const;
        /// Adds a value to a map, unless an earlier line used the same key.
        template <class Value>
        void put(std::map<int, Value>& values, int key, Value value) const;
        void tell(std::string_view problem) const;

    private:
        template <class Record, class Column>
        bool takeCell(Record& record, const Column& column) const;

        std::vector<std::string_view> cells_;
        const Table& table_;
    };

    Table(std::string_view path, int headerLines, LastLine lastLine = LastLine::lost);
    Table(const Table&) = delete;
    Table& operator=(const Table&) = delete;

    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }

    template <class Record, class... Columns>
    std::vector<Record> records(const std::tuple<Columns...>& columns) const;
    /// The values of one column.
    template <class Value>
    std::vector<Value> values(std::size_t cell) const;

private:
    std::string file_, text_;
    std::vector<Row> rows_;  // their cells point into the text
};

namespace table {
template <class Value>
bool parseCell(std::string_view text, char, Value& value) {
    if constexpr (std::is_enum_v<Value>) {
        int number;
        if (!parse(text, number)) return false;
        value = static_cast<Value>(number);
        return true;
    } else {
        return parse(text, value);
    }
}

template <class Value>
bool parseCell(std::string_view text, char separator, std::vector<Value>& values) {
    if (trimmed(text).empty()) return true;
    for (std::string_view part : split(text, separator))
        if (!parseCell(part, separator, values.emplace_back())) return false;
    return true;
}
}  // namespace table

template <class Record, class Value>
bool Column<Record, Value>::read(std::string_view text, Record& record) const {
    if (text.empty() && whenEmpty == Empty::keepsDefault) return true;
    return table::parseCell(trims ? trimmed(text) : text, separator, record.*field);
}

template <class Record, class Column>
bool Table::Row::takeCell(Record& record, const Column& column) const {
    const std::string_view text = (*this)[column.cell];
    if constexpr (requires { column.whenEmpty; }) {
        if (text.empty() && column.whenEmpty == Column::Empty::skipsLine) return false;
        if (column.cell >= size() && column.whenEmpty == Column::Empty::refused) {
            tell("there is no cell " + std::to_string(column.cell + 1));
            return false;
        }
    }
    if (column.read(text, record)) return true;
    tell("cell " + std::to_string(column.cell + 1) + " cannot be '" + std::string(text) + "'");
    return false;
}

template <class Record, class... Columns>
bool Table::Row::take(Record& record, const std::tuple<Columns...>& columns) const {
    return std::apply([&](const auto&... column) { return (takeCell(record, column) && ...); }, columns);
}

template <class Value>
void Table::Row::put(std::map<int, Value>& values, int key, Value value) const {
    if (!values.try_emplace(key, std::move(value)).second) tell(std::to_string(key) + " is there twice");
}

template <class Record, class... Columns>
std::vector<Record> Table::records(const std::tuple<Columns...>& columns) const {
    std::vector<Record> all;
    all.reserve(rows_.size());
    for (const Row& row : rows_)
        if (!row.take(all.emplace_back(), columns)) all.pop_back();
    return all;
}

template <class Value>
std::vector<Value> Table::values(std::size_t cell) const {
    struct Single {
        Value value{};
    };
    std::vector<Value> all;
    for (Single& one : records<Single>(std::tuple{column(cell, &Single::value)})) all.push_back(std::move(one.value));
    return all;
}
