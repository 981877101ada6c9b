#include "engine/core/BigInt.h"
#include "engine/core/DateTime.h"
#include "foundation/CellGetters.h"
#include "foundation/Range.h"
#include "foundation/SheetImport.h"

#include <gtest/gtest.h>

using namespace foundation;

namespace {

enum class Goods { Milk, Wool = 5 };
constexpr EnumName goodsNames[] = {{"Milk", 0}, {"Wool", 5}};
constexpr std::span<const EnumName> NamesOf(Goods) { return goodsNames; }

RawTableRow RowWith(std::string_view cell) { return RawTable("t", "Other\n1").Rows()[0].With("Cell", cell); }

// The message of the row's error, without its place.
template<class F>
std::string Fault(F read) {
    try {
        read();
    } catch (const RowValueException& fault) {
        const std::string text = fault.what();
        return text.substr(text.find("\n\n") + 2);
    }
    return "nothing";
}

template<class T>
struct Case {
    std::string_view cell;
    std::optional<T> value;  // none: a mistake
};

template<class T>
void ExpectValues(std::initializer_list<Case<T>> cases) {
    for (const auto& [cell, value] : cases) {
        const RawTableRow row = RowWith(cell);
        if (value) {
            EXPECT_EQ(GetValue<T>(row, "cell"), *value) << cell;
        } else {
            EXPECT_THROW(GetValue<T>(row, "cell", T()), RowValueException) << cell;
        }
    }
}

TEST(CellGetters, ReadWhatPeopleWrite) {
    ExpectValues<int>({{"-7", -7}, {" +7 ", 7}, {"2.0", {}}, {" ", {}}, {"3000000000", {}}});
    ExpectValues<float>({{"1,5", 1.5f}, {"1e3", 1000.f}, {"1.000,5", {}}, {"1e99", {}}});
    ExpectValues<double>({{"1e99", 1e99}, {"12x", {}}});
    ExpectValues<bool>({{"YES", true}, {"x", true}, {"+", true}, {"N", false}, {"-", false}, {"maybe", {}}});
    ExpectValues<BigInt>({{"123456789012345678901", BigInt::Parse("123456789012345678901")},
                          {"5,0", BigInt(5)},
                          {"+1e23", BigInt::Parse("100000000000000000000000")},
                          {"5.5", {}}});
    ExpectValues<Goods>({{"wool", Goods::Wool}, {"5", Goods::Wool}, {"Honey", {}}});
    ExpectValues<Range>({{"5", Range(5)}, {"7-3", Range(3, 7)}, {"-5", Range(-5)}, {"1-2-3", {}}, {"a", {}}});
    ExpectValues<RangeF>({{"0,5 - 1,5", RangeF(.5f, 1.5f)}});
    ExpectValues<DateTime>({{"2026-01-09T09:00:00Z", DateTime::Parse("2026-01-09T09:00:00Z")}, {"soon", {}}});
}

TEST(CellGetters, TakeTheOtherValueForAnEmptyCell) {
    const RawTableRow row = RowWith("");
    EXPECT_EQ(GetValue<int>(row, "cell", 7), 7);
    EXPECT_EQ(GetValue<std::string>(row, "none", "a"), "a");
    EXPECT_EQ(GetValue<bool>(row, "cell", true), false);
    EXPECT_EQ(GetValue<bool>(row, "none", true), true);
    EXPECT_EQ(GetRange(MakeRow({{"Min", "7"}, {"Max", "3"}}), "min", "max"), Range(3, 7));
}

TEST(CellGetters, ReadDatesInTheFormOfTheSheet) {
    const DateTime other;
    const std::pair<const char*, std::optional<std::string>> cases[] = {
        {" 9.1.2026", "2026-01-09T00:00:00Z"}, {"30.2.2026", {}}, {"9.1.2026 x", {}}, {"", {}}};
    for (const auto& [cell, date] : cases) {
        EXPECT_EQ(GetDateTimeUTC(RowWith(cell), "cell", "%d.%m.%Y", other).ToText(),
                  date.value_or(other.ToText()))
            << cell;
    }
    EXPECT_EQ(Fault([] { GetDateTimeUTC(RowWith("soon"), "Cell", "%Y"); }),
              "'Cannot convert column 'Cell' (soon) to DateTime (%Y)!'");
}

TEST(CellGetters, SayWhatIsWrong) {
    const RawTableRow row = RowWith("12x");
    EXPECT_EQ(Fault([&] { GetValue<int>(row, "Cell"); }), "'Cannot convert column 'Cell' (12x) to int32!'");
    EXPECT_EQ(Fault([&] { GetValue<int>(row, "Price"); }), "''Price' column not found or empty!''");
    EXPECT_EQ(Fault([&] { GetValue<Range>(row, "Price"); }), "'Must be 'int-int' or 'int' in 'Price''");
    EXPECT_EQ(Fault([&] { GetValue<Goods>(row, "Cell"); }),
              "'Cannot convert column 'Cell' (12x): Unknown enum (Goods) value: '12x''");
}

TEST(RawTable, FindsCellsByTheirColumn) {
    const RawTable table("t", "Id, ,Name\n1,remark,Cow\n\n\"2\n\"\n3");
    EXPECT_EQ(table.Rows()[0].RawValue("NAME"), "Cow");
    EXPECT_EQ(table.Rows()[1].RawValue("Name"), "");
    EXPECT_EQ(table.Rows()[1].Location(), "t[row=4]");
    EXPECT_EQ(table.Rows()[2].Location(), "t[row=6]");
    EXPECT_EQ(table.GetRow(2).RawValue("Id"), "3");
    EXPECT_THROW(table.GetRow(3), RowValueException);
    EXPECT_FALSE(table.Rows()[0].HasColumnInHeader(""));
    EXPECT_THROW(RawTable("t", "Id,ID"), RowValueException);
    EXPECT_THROW(RawTable("t", "Name\n").Append(table), RowValueException);

    const RawTable filled("t", CsvReader("Id;Name\n; \n1;Cow", ';'), RawTable::Options::RemoveEmptyRows);
    EXPECT_EQ(filled.GetRow(0).Location(), "t[row=3]");
}

TEST(RawTable, JoinsRowsAndSeesKeysAsColumns) {
    const RawTable table("t", "Key,Value\n~Speed,1\nSpeed,2\n,3");
    const RawTableRow pairs = ToKeyValue(table, "key", "value");
    EXPECT_EQ(pairs.RawValue("speed"), "2");
    EXPECT_EQ(pairs.Location(), "t[row=2] (key-value pairs key=value)");
    EXPECT_EQ(Join(table.Rows()[2], pairs).RawValue("Speed"), "2");
    EXPECT_THROW(Join(pairs, pairs), RowValueException);
    EXPECT_THROW(ToKeyValue(RawTable("t", "Key,Value\na,1\nA,2"), "Key", "Value"), RowValueException);
}

struct IPrice {
    virtual ~IPrice() = default;
};
struct PiePrice : IPrice, IImportValidator {
    void Visit(Fields& f) { f("_amount", amount); }
    void ValidateValue(const RawTableRow& row) const override {
        if (amount < 0) {
            throw row.MakeError("Nobody pays less than nothing");
        }
    }
    int amount = 1;
};
struct Pack {
    void Visit(Fields& f) { f("_prices", prices)("_goods", goods)("_levels", levels); }
    std::vector<std::shared_ptr<IPrice>> prices;
    Goods goods = Goods::Wool;
    Range levels;
};

}  // namespace

template<>
Type Describe<PiePrice>() {
    return Class<PiePrice>("Prices.PiePrice").Is<IPrice>().From("_amount");
}

namespace {

TEST(SheetImport, JoinPartsTakesCommasSemicolonsAndLineBreaks) {
    EXPECT_EQ(JoinParts(RowWith("1; 2,3\n4"), "Cell", 4), "1|2|3|4");
    EXPECT_EQ(JoinParts(RowWith(""), "Cell"), "");
    EXPECT_EQ(Fault([] { JoinParts(RowWith("1"), "Cell", 2); }),
              "'Cell at least 2 values required, but found only 1!'");
}

TEST(SheetImport, FillsTheFieldsOfAClass) {
    const TypeList types = TypeList().Add<PiePrice>();
    const RawTable table("t", "Price1,Price2,Price3,Range,_goods\nPiePrice(5),PiePrice(),,3-7,\n,,,x,Honey");
    const auto load = [&](const RawTableRow& row) {
        return LoadObject<Pack>(
            row.With("_prices", JoinColumns(row, "Price{0}", 1, 1, 3)).With("_levels", row.RawValue("Range")),
            types);
    };
    const Pack pack = load(table.Rows()[0]);
    ASSERT_EQ(pack.prices.size(), 2u);
    EXPECT_EQ(static_cast<PiePrice&>(*pack.prices[0]).amount, 5);
    EXPECT_EQ(pack.goods, Goods::Wool);
    EXPECT_EQ(pack.levels, Range(3, 7));
    EXPECT_EQ(Fault([&] { load(table.Rows()[1]); }), "'Price1 column must be non empty!'");
    EXPECT_EQ(Fault([&] { LoadObject<Pack>(table.Rows()[1], types); }), "'_goods: unknown value \"Honey\"'");

    const RawTableRow price = RowWith("").With("class", "PiePrice").With("_amount", "3");
    const Type& type = *types.Find(price.RawValue("class"));
    EXPECT_EQ(dynamic_cast<PiePrice&>(*LoadObject<IPrice>(price, types, type)).amount, 3);
    EXPECT_EQ(Fault([&] { LoadObject<IPrice>(price.With("_amount", "-3"), types, type); }),
              "'Nobody pays less than nothing'");
}

}  // namespace
