#pragma once
#include <algorithm>
#include <utility>
#include <vector>

/// Rows in the order in which they were added, to be found by their number. If a number is added twice, the first row
/// stays.
template <class Row, int Row::*id>
class RowsById {
public:
    bool has(const Row& row) const { return find(row.*id); }
    void put(Row row) {
        if (!has(row)) rows_.push_back(std::move(row));
    }
    const std::vector<Row>& all() const { return rows_; }
    const Row* find(int number) const {
        const auto row = std::ranges::find(rows_, number, id);
        return row == rows_.end() ? nullptr : &*row;
    }
    Row* find(int number) { return const_cast<Row*>(std::as_const(*this).find(number)); }

    /// Fills the rows from a table, if there are none yet.
    template <class Table, class Columns>
    const std::vector<Row>& from(const char* table, const Columns& columns) {
        if (rows_.empty())
            for (Row& row : Table(table, 1, Table::LastLine::counts).template records<Row>(columns))
                put(std::move(row));
        return rows_;
    }

private:
    std::vector<Row> rows_;
};
