#pragma once
#include <algorithm>
#include <vector>

/// Rows that are found by their number, in the order in which they came. The first row of a number stays.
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

    /// Fills them from a table when there are none yet.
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
