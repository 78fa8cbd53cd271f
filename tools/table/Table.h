#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Parse.h"

/// A tab-separated table whose first line names the columns. Lines that begin with # are remarks.
class Table {
public:
    /// The rows begin below `headerLines` lines. A file that cannot be read is reported and has no rows.
    explicit Table(const std::filesystem::path& file, int headerLines = 1);
    Table(const Table&) = delete;
    Table& operator=(const Table&) = delete;

    class Row {
    public:
        /// "file:line", for the beginning of an error message.
        std::string line() const { return table_->file_.string() + ":" + std::to_string(number_); }
        /// The cell of that column without the blanks around it; empty when there is none.
        std::string_view operator[](std::string_view column) const;
        /// Leaves `out` alone when the cell is empty. False when the cell is not such a value, which is reported.
        template <class T>
        bool read(std::string_view column, T& out) const {
            const std::string_view cell = (*this)[column];
            if (cell.empty() || parse(cell, out)) return true;
            fault(line() + ": " + std::string(column) + " cannot be " + std::string(cell));
            return false;
        }

    private:
        friend Table;
        const Table* table_;
        int number_;
        std::vector<std::string_view> cells_;
    };

    const std::vector<Row>& rows() const { return rows_; }
    bool isThere() const { return !text_.empty(); }

private:
    std::filesystem::path file_;
    std::string text_;
    std::vector<std::string_view> columns_;
    std::vector<Row> rows_;
};
