/*
 * Checks how table files become typed rows: the forms a cell may take, the errors for bad input,
 * lookup by key or by shared value, and loading on demand. The sample rows cover the kinds of
 * columns, and withFile() gives Tables a reader that returns a fixed text. Parsing happens at the
 * first access to a table, not when Tables is built, so errorOf() has to ask for the rows to
 * provoke an error. Texts start with HEADER wherever the full sample row is read, because a
 * missing column is an error.
 */
#include <gmock/gmock.h>

#include "app/config/table/TableReader.h"
#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A nested record read from one cell; fields() binds the names in the cell to members, and a name
// not bound there is an error.
struct SampleSources {
    std::vector<int> stage;
    std::vector<int> func;
    template <class Fields>
    static void fields(Fields& f) {
        f("stage", &SampleSources::stage)("func", &SampleSources::func);
    }
};

struct SampleRow {
    static constexpr const char* TABLE = "Sample";
    int64_t ID = 0;
    std::string NAME;
    double Rate = 0;
    std::vector<int> Links;
    std::vector<ItemCount> Reward;
    std::optional<int> Limit;
    std::map<std::string, std::string> Voice;
    SampleSources GET;
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &SampleRow::ID)("NAME", &SampleRow::NAME)("Rate", &SampleRow::Rate)(
            "Links", &SampleRow::Links)("Reward", &SampleRow::Reward)("Limit", &SampleRow::Limit)(
            "Voice", &SampleRow::Voice)("GET", &SampleRow::GET);
    }
};

/// A table with the columns of another one and more.
struct PricedSampleRow : SampleRow {
    // This name and columns() below hide those of the base, so the table has its own file, which
    // needs just ID and Price; the inherited members without a column keep their defaults.
    static constexpr const char* TABLE = "PricedSample";
    int Price = 5;
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &SampleRow::ID)("Price", &PricedSampleRow::Price);
    }
};

const std::string HEADER = "ID\tNAME\tRate\tLinks\tReward\tLimit\tVoice\tGET\n";

// The text is captured by value because the reader runs later, when the argument may be gone.
Tables withFile(const std::string& text) {
    return Tables([text](const std::string&) { return text; });
}

std::string errorOf(const std::string& text) {
    try {
        withFile(text).all<SampleRow>();
    } catch (const std::exception& error) {
        return error.what();
    }
    // Reached when nothing was thrown; the text then fails the caller's HasSubstr with a readable
    // message.
    return "none";
}

}  // namespace

// Covers the spellings of one meaning. A bare 0 is an empty list or record, a single number a list
// of one, and pairs may be flat or nested. An empty Limit is absent while 0 is a value. A short
// row leaves its remaining columns at their defaults, and brackets in a text column stay plain
// text. The key of the first row does not fit into 32 bits.
TEST(Table, BringsWhatDesignersWriteIntoOneForm) {
    const Tables tables = withFile(
        "# a remark\n" + HEADER +
        "2017130000300\tone\\ntwo\t1.6\t0\t[161020008, 5, 161020009, 6]\t\t0\n"
        "7\tA [bold] cat\t3.5\t12\t[[1, 2], [3, 4]]\t0\t{\"nor1\": \"hey\"}\t{\"func\": [4]}\n"
        "5\t[007] {1}\t2\t[1, \"2\"]\n");
    const auto& table = tables.all<SampleRow>();
    ASSERT_EQ(table.size(), 3u);
    const SampleRow& first = *table.find(2017130000300);
    EXPECT_EQ(first.NAME, "one\ntwo");
    EXPECT_TRUE(first.Links.empty());
    EXPECT_THAT(first.Reward, ElementsAre(ItemCount{161020008, 5}, ItemCount{161020009, 6}));
    EXPECT_FALSE(first.Limit);
    // The index follows the file, whereas find() takes the key.
    const SampleRow& second = table[1];
    EXPECT_EQ(second.Rate, 3.5);
    EXPECT_THAT(second.Links, ElementsAre(12));
    EXPECT_THAT(second.Reward, ElementsAre(ItemCount{1, 2}, ItemCount{3, 4}));
    EXPECT_EQ(second.Limit, 0);
    EXPECT_EQ(second.Voice.at("nor1"), "hey");
    EXPECT_THAT(second.GET.func, ElementsAre(4));
    EXPECT_TRUE(second.GET.stage.empty());
    EXPECT_THAT(table.find(5)->Links, ElementsAre(1, 2));
    EXPECT_EQ(table.find(5)->NAME, "[007] {1}");
    EXPECT_EQ(table.indexOf(5), 2);
    EXPECT_EQ(table.find(6), nullptr);
}

// Commas and brackets inside quotes must not split a cell, and escapes are decoded. The cells are
// divided by real tabs, so an editor that turns them into spaces breaks this test, and the last
// line has no line break.
TEST(Table, ReadsTextsInListsAndRecordsAsJson) {
    const Tables tables = withFile(
        HEADER +
        R"(1	x			[ [1,2] , [3, 4] ]		{ "a, b" : "[1] \"two\"\nthree", "c":"" })");
    const auto& table = tables.all<SampleRow>();
    EXPECT_THAT(table[0].Reward, ElementsAre(ItemCount{1, 2}, ItemCount{3, 4}));
    EXPECT_THAT(table[0].Voice,
                ElementsAre(testing::Pair("a, b", "[1] \"two\"\nthree"), testing::Pair("c", "")));
}

// A list of two is refused, so 2, 5 cannot pass for a decimal number or lose its second part
// unnoticed.
TEST(Table, TakesAListOfOneForANumber) {
    EXPECT_EQ(withFile(HEADER + "1\tx\t[2.5]\n").get<SampleRow>(1).Rate, 2.5);
    EXPECT_THAT(errorOf(HEADER + "1\tx\t[2, 5]\n"), HasSubstr("Rate: a number"));
}

// An empty Price cell keeps the default of 5 from the derived row, while a pointer to the base
// still sees the inherited ID.
TEST(Table, MayExtendTheRowsOfAnotherWithDefaultsOfItsOwn) {
    const Tables tables = withFile("ID\tPrice\n7\t3\n8\t\n");
    const auto& table = tables.all<PricedSampleRow>();
    const SampleRow* row = table.find(7);
    EXPECT_EQ(row->ID, 7);
    EXPECT_EQ(table.find(7)->Price, 3);
    EXPECT_EQ(table.find(8)->Price, 5);
}

TEST(Table, NamesTableRowAndColumnOfAnError) {
    EXPECT_THAT(errorOf("ID\tNAME\n1\tx\n"), HasSubstr("Sample: missing column"));
    // Cuts off the line break so that the extra column joins the header line.
    EXPECT_THAT(errorOf(HEADER.substr(0, HEADER.size() - 1) + "\tOld\n"),
                HasSubstr("Sample: unknown column Old"));
    EXPECT_THAT(errorOf(HEADER + "1\tx\tfast\n"), HasSubstr("Sample, line 2, Rate: a number"));
    EXPECT_THAT(errorOf(HEADER + "1.5\n"), HasSubstr("Sample, line 2, ID: a whole number"));
    EXPECT_THAT(errorOf(HEADER + "1\tx\t\t\t\t\t\t{\"shop\": [4]}\n"),
                HasSubstr("GET: other names"));
    EXPECT_THAT(errorOf(HEADER + "1\n1\n"), HasSubstr("two rows have the key 1"));
    // In turn: an open list, an open inner list, an empty element, a trailing comma, a wrong
    // bracket and an open quote.
    for (const char* list : {"[1, 2", "[1, [2]", "[1,, 2]", "[1, 2,]", "[1}", "[\"1]"})
        EXPECT_THAT(errorOf(HEADER + "1\tx\t\t" + list + "\n"), HasSubstr("line 2, Links")) << list;
}

// A list column matches when it contains the value, a plain one when it equals it. Rows come in
// file order, so 7 stands before 3. The bare 0 of row 5 was read as an empty list, hence nothing
// is found for 0.
TEST(Table, GathersTheRowsThatShareAValue) {
    const Tables tables = withFile(HEADER + "7\t\t\t[1, 2]\n3\t\t\t2\n5\t\t\t0\n");
    const auto& table = tables.all<SampleRow>();
    const auto ids = [](auto rows) {
        std::vector<int64_t> result;
        for (const SampleRow* row : rows) result.push_back(row->ID);
        return result;
    };
    EXPECT_THAT(ids(table.having<&SampleRow::Links>(2)), ElementsAre(7, 3));
    EXPECT_THAT(ids(table.having<&SampleRow::Links>(1)), ElementsAre(7));
    EXPECT_THAT(ids(table.having<&SampleRow::ID>(5)), ElementsAre(5));
    EXPECT_TRUE(table.having<&SampleRow::Links>(0).empty());
}

TEST(Tables, ReadsATableWhenFirstAskedAndOnlyOnce) {
    int reads = 0;
    const Tables tables([&](const std::string& name) {
        ++reads;
        EXPECT_EQ(name, "Sample");
        return HEADER + "1\tx\n";
    });
    EXPECT_EQ(reads, 0);
    EXPECT_EQ(tables.find<SampleRow>(1)->NAME, "x");
    // A key that is not found must not make the table load again; the count below stays at 1.
    EXPECT_EQ(tables.find<SampleRow>(2), nullptr);
    EXPECT_EQ(reads, 1);
}
