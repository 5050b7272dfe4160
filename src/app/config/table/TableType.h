#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace game {

class AnyTable;

/// What the columns of one type have in common.
struct ColumnType {
    const std::type_info& id;
    void (*read)(std::string_view cell, void* value);
    int64_t (*asKey)(const void* value);  ///< 0 for what is no number
};

/// A column of a table: one member of its row type.
struct Column {
    const char* name;
    const ColumnType* type;
    size_t offset;

    void* in(void* row) const { return static_cast<char*>(row) + offset; }
    const void* in(const void* row) const { return static_cast<const char*>(row) + offset; }
    /// The column's value in a row, or null when it is of another type.
    template <class T>
    const T* as(const void* row) const {
        return type->id == typeid(T) ? static_cast<const T*>(in(row)) : nullptr;
    }
};

/// A row type as data, so that one loader and one checker serve all tables.
class TableType {
public:
    using NewTable = AnyTable* (*)(size_t rows);
    /// With `columnALine` the file has a line for each column: its name, then its value.
    TableType(const char* name, bool columnALine, NewTable newTable,
              void (*addColumns)(TableType&));
    ~TableType();
    void addColumn(const char* column, const ColumnType& type, const void* row, const void* value);

    int64_t keyOf(const void* row) const;
    /// Reads the text of the table's file (TableReader.cpp); an error names table, line and column.
    std::unique_ptr<AnyTable> read(std::string_view text) const;

    /// Every table that the program can read, by name: for those who go through them all.
    static std::vector<const TableType*> all();
    static bool list(const TableType& (*type)());

    const char* const name;
    const size_t slot;  ///< its place in a Tables
    const NewTable newTable;
    std::vector<Column> columns;

private:
    bool columnALine_;
};

/// Each row type is instantiated once, in the source file of its group (see TableReader.h).
template <class Row>
const TableType& tableType();

}  // namespace game
