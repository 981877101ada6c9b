#pragma once

#include "engine/core/Geometry.h"

#include <string>
#include <vector>

class Fields;

namespace definitions {

// Where everything stands in one valley, in units of the world: the screen is 16 of them wide, and the road
// leads down from the railway. Each city has a document of this kind; no valley has code of its own.
struct Valley {
    struct Building {
        void Visit(Fields& f);

        int number = 0;  // 0 the station, 1 the barn, 2 and up the farms
        std::string side;
        Vec2 at;      // the point on the ground
        Vec2i wait;   // the cell of the road where the cart stops
        Vec2i end;    // of the barn: the last cell of the road
        Vec2 money;   // where coins fly up
        Vec2 camera;  // what the camera looks at

        bool OnLeft() const { return side == "left"; }
    };
    struct Piece {
        void Visit(Fields& f);

        std::string piece;
        Vec2 at;
        float scale = 1;
        bool mirrored = false;
    };
    struct Grid {
        void Visit(Fields& f);

        Vec2 origin;
        Vec2 x;
        Vec2 y;
    };
    struct Train {
        void Visit(Fields& f);

        Vec2 stop;
        Vec2 leave;
        Vec2 arrive;
        float speed = 6;  // when it leaves and arrives
    };
    struct Bounds {
        void Visit(Fields& f);

        Vec2 min;  // how far the camera may go
        Vec2 max;
        float maxZoom = 8;  // for information only: fingers stop at the limit of `CameraZoomSpec`
        Vec2 cutScene;
        std::vector<int> quarters;
        bool is3x3 = false;
        std::vector<Vec2> openFx;  // where the celebration plays when everything is open
    };
    struct Camera : Bounds {
        void Visit(Fields& f);

        Vec2 start;                    // where the camera begins
        std::vector<Bounds> variants;  // other bounds, by the number of buildings, the smallest first
    };
    // Small plants that grow everywhere except near a building and on the road.
    struct Meadow {
        void Visit(Fields& f);

        std::vector<std::string> pieces;
        float part = .3f;  // how much of the ground they cover
        float clear = 3;
        bool singleBuildingPropMode = false;  // also keeps places free that have no building in this level
    };

    void Visit(Fields& f);

    Vec2 PlaceOf(Vec2i cell) const {
        return grid.origin + grid.x * static_cast<float>(cell.x) + grid.y * static_cast<float>(cell.y);
    }

    std::string name;
    int level = 0;
    std::string colours;  // of ground and plants
    Grid grid;
    std::vector<Vec2i> road;  // the barn's cell first
    std::vector<Building> buildings;
    Train train;
    float fog = 0;    // how far below the lowest open building it begins
    float clear = 0;  // wild plants within this distance disappear when a building opens
    Camera camera;
    std::vector<Piece> ground;  // lies flat, in this order
    std::vector<Piece> props;
    std::vector<Piece> end;  // the lowest visible part of the valley, measured from its lower edge
    Meadow meadow;
    std::vector<Piece> wild;
};

}  // namespace definitions
